import { Root as Slot } from 'radix-ui/slot'
import { Children, type ComponentProps, useLayoutEffect, useRef, useState } from 'react'
import { returnFocusTo } from './return-focus-to'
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

/** Gives the button around it the focus back that it has when it gets disabled. */
function KeptFocus() {
  const mark = useRef<HTMLElement>(null)
  // Asked for before the button is disabled, which takes the focus from it at once.
  const [focused] = useState(() => globalThis.document?.activeElement)
  useLayoutEffect(() => {
    const button = mark.current?.closest('button')
    if (button && button === focused) return () => returnFocusTo(button)
  }, [focused])
  return <i ref={mark} hidden />
}

const textOf = (children: ButtonProps['children']) =>
  Children.toArray(children)
    .filter((child) => typeof child === 'string')
    .join('')
