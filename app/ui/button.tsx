import { Root as Slot } from 'radix-ui/slot'
import { Children, type ComponentProps } from 'react'
import { KeptFocus } from './kept-focus'
import { withClass } from './with-class'

export interface ButtonProps extends ComponentProps<'button'> {
  variant?: 'default' | 'destructive' | 'outline' | 'secondary' | 'ghost' | 'link'
  /** `lg` ends a form. */
  size?: 'default' | 'sm' | 'lg' | 'icon'
  /** Gives the look to the one element inside, usually a link. */
  asChild?: boolean
  /** What the button says while its work runs. */
  busy?: string | false
}

export function Button({
  variant = 'default',
  size = 'default',
  asChild,
  busy,
  disabled,
  children,
  ...props
}: ButtonProps) {
  const look = { ...withClass('button', props), 'data-variant': variant, 'data-size': size }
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
