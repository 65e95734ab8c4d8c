import { type ReactElement, type ReactNode, useState } from 'react'
import { OverlayTrigger } from './overlay-trigger'
import { OverlayState } from './use-overlay'

/** What an overlay is told by whoever opens it. */
export interface OpenState {
  open: boolean
  onOpenChange: (open: boolean) => void
}

interface OpenedByProps {
  trigger: ReactElement
  children: (state: OpenState) => ReactNode
}

/** A button, and an overlay that is opened later: the button is there before its code. */
export function OpenedBy({ trigger, children }: OpenedByProps) {
  const [open, change] = useState(false)
  return (
    <>
      <OverlayState value={{ primitives: undefined, open, change }}>
        <OverlayTrigger asChild>{trigger}</OverlayTrigger>
      </OverlayState>
      {children({ open, onOpenChange: change })}
    </>
  )
}
