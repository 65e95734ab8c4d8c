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
      </button>
    )
  }
  return (
    <button {...look} disabled aria-busy data-width-of={textOf(children)}>
      <BusyLabel>{busy}</BusyLabel>
    </button>
  )
}

function BusyLabel({ children }: { children: string }) {
  const label = useRef<HTMLSpanElement>(null)
  // Asked for before the button is disabled, which takes the focus from it at once.
  const [focused] = useState(() => globalThis.document?.activeElement)
  useLayoutEffect(() => {
    const button = label.current?.closest('button')
    if (button && button === focused) return () => returnFocusTo(button)
  }, [focused])
  return (
    <span ref={label} className="busy-label">
      <span className="busy-ring" />
      {children}
    </span>
  )
}

const textOf = (children: ButtonProps['children']) =>
  Children.toArray(children)
    .filter((child) => typeof child === 'string')
    .join('')
