import type { ComponentType, ReactNode } from 'react'
import { useCode } from '../shown-later'

interface OverlayProps {
  open: boolean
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
    return Overlay ? <Overlay {...props} /> : props.trigger
  }
}
