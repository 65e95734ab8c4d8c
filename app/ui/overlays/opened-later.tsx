import { type ComponentType, type ReactNode, useEffect, useEffectEvent } from 'react'
import { useCode } from '../shown-later'

interface OverlayProps {
  open: boolean
  onOpenChange?: (open: boolean) => void
  /** Its button, for an overlay that is placed beside it. Until the code is there, nothing else is shown. */
  trigger?: ReactNode
}

const overlays = new Set<() => Promise<unknown>>()

/** Fetches the code of all overlays that pages know of: they open at once then, also without a network. */
export const loadOverlays = () => Promise.allSettled([...overlays].map((load) => load()))

/**
 * An overlay whose code is fetched when it is first opened, unless it is there by then. It is left in place after
 * that, so that it can close gently. While there is no network it goes on trying.
 */
export function openedLater<Props extends OverlayProps>(load: () => Promise<ComponentType<Props>>) {
  overlays.add(load)
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each overlay, not while drawing
  return function OpenedLater(props: Props) {
    const Overlay = useCode(load, props.open)
    useAwaited(props.open && !Overlay, () => props.onOpenChange?.(false))
    return Overlay ? <Overlay {...props} /> : props.trigger
  }
}

let callOffAwaited: (() => void) | undefined

/** Whoever presses something else, since nothing happened, wants that alone: it would all open at once. */
function useAwaited(isAwaited: boolean, onCalledOff: () => void) {
  const callOff = useEffectEvent(onCalledOff)
  useEffect(() => {
    if (!isAwaited) return
    callOffAwaited?.()
    const own = () => callOff()
    callOffAwaited = own
    return () => {
      if (callOffAwaited === own) callOffAwaited = undefined
    }
  }, [isAwaited])
}
