import { Root as Slot } from 'radix-ui/slot'
import type { ComponentProps } from 'react'
import { useOverlayState } from './use-overlay'

interface OverlayTriggerProps extends Omit<ComponentProps<'button'>, 'onClick'> {
  asChild?: boolean
}

/** Opens the dialog or sheet around it. */
export function OverlayTrigger({ asChild, ...props }: OverlayTriggerProps) {
  const { open, change } = useOverlayState()
  const Part = asChild ? Slot : 'button'
  return (
    <Part
      type="button"
      aria-haspopup="dialog"
      aria-expanded={open}
      {...props}
      onClick={({ currentTarget }) => {
        // Safari leaves it elsewhere, and it couldn't come back here.
        currentTarget.focus()
        change(true)
      }}
    />
  )
}
