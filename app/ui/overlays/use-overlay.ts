import { useState } from 'react'
import { useOverlayBackDismiss } from './use-overlay-back-dismiss'

export interface OverlayProps {
  open?: boolean
  defaultOpen?: boolean
  onOpenChange?: (open: boolean) => void
  /** Back leaves it open, as while a save is running. */
  backDismissDisabled?: boolean
}

/** The open state of an overlay: the caller's when `open` is given, else its own. Back closes it. */
export function useOverlay<Props extends OverlayProps>({
  open: given,
  defaultOpen = false,
  onOpenChange,
  backDismissDisabled,
  ...props
}: Props) {
  const [own, setOwn] = useState(defaultOpen)
  const open = given ?? own
  const change = (next: boolean) => {
    setOwn(next)
    onOpenChange?.(next)
  }
  useOverlayBackDismiss(open, () => change(false), backDismissDisabled)
  return { ...props, open, onOpenChange: change }
}
