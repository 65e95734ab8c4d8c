import { Root as Slot } from 'radix-ui/slot'
import { Children, type ComponentProps } from 'react'
import { KeptFocus } from './kept-focus'
import { withClass } from './with-class'

export interface ButtonProps extends ComponentProps<'button'> {
  variant?: 'default' | 'destructive' | 'outline' | 'secondary' | 'ghost' | 'link'
  /** `lg` ends a form. */
  size?: 'default' | 'sm' | 'lg' | 'icon'
  /** Takes less room at its sides, where several stand in a row. */
  narrow?: boolean
  /** Holds what people named themselves, which may need more than one line. */
  wraps?: boolean
  /** Gives the look to the one element inside, usually a link. */
  asChild?: boolean
  /** What the button says while its work runs. */
  busy?: string | false
}

export function Button({
  variant = 'default',
  size = 'default',
  narrow,
  wraps,
  asChild,
  busy,
  disabled,
  children,
  ...props
}: ButtonProps) {
  const look = {
    ...withClass('button', props),
    'data-variant': variant,
    'data-size': size,
    'data-narrow': narrow || undefined,
    'data-wraps': wraps || undefined,
  }
  if (asChild) return <Slot {...look}>{children}</Slot>
  if (!busy) {
    return (
      <button disabled={disabled} {...look}>
        {children}
        {disabled && <KeptFocus />}
      </button>
    )
  }
  return (
    <button {...look} disabled aria-busy data-width-of={textOf(children)}>
      <span className="busy-label">
        <span className="busy-ring" />
        {busy}
      </span>
      <KeptFocus />
    </button>
  )
}

const textOf = (children: ButtonProps['children']) =>
  Children.toArray(children)
    .filter((child) => typeof child === 'string')
    .join('')
