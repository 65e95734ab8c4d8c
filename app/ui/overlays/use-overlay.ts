import { createContext, use, useState } from 'react'
import { usePrimitives } from './overlay-code'
import { useOverlayBackDismiss } from './use-overlay-back-dismiss'

export interface OverlayProps {
  open?: boolean
  defaultOpen?: boolean
  onOpenChange?: (open: boolean) => void
  /** Back leaves it open, as while a save is running. */
  backDismissDisabled?: boolean
}

/** The open state of an overlay: the caller's when `open` is given, else its own. Back closes it. */
export function useOverlay({
  open: given,
  defaultOpen = false,
  onOpenChange,
  backDismissDisabled,
}: OverlayProps) {
  const [own, setOwn] = useState(defaultOpen)
  const isWanted = given ?? own
  const change = (next: boolean) => {
    setOwn(next)
    onOpenChange?.(next)
  }
  const primitives = usePrimitives(isWanted, () => change(false))
  const open = isWanted && !!primitives
  useOverlayBackDismiss(open, () => change(false), backDismissDisabled)
  return { primitives, open, change }
}

/** Tells what opens an overlay and what is in it of its state. */
export const OverlayState = createContext<ReturnType<typeof useOverlay>>({
  primitives: undefined,
  open: false,
  change: () => {},
})

export const useOverlayState = () => use(OverlayState)
