import type { ComponentType } from 'react'
import { useCode } from '../shown-later'
import { loadPrimitives, useAwaited } from './overlay-code'

interface OverlayProps {
  open?: boolean
  onOpenChange?: (open: boolean) => void
  onClose?: () => void
}

const overlays = new Set<() => Promise<unknown>>([loadPrimitives])

/** Fetches the code of all overlays that pages know of: they open at once then, also without a network. */
export const loadOverlays = () => Promise.allSettled([...overlays].map((load) => load()))

/**
 * An overlay whose code is fetched when it is first opened, unless it is there by then. It is left in place after
 * that, so that it can close gently. While there is no network it goes on trying.
 */
export function openedLater<Props extends OverlayProps>(
  load: () => Promise<ComponentType<Props>>,
  /** Where it is open as long as there is something that it is about. */
  isAbout = ({ open }: Props): unknown => open,
) {
  const loadWhole = async () => {
    const [overlay] = await Promise.all([load(), loadPrimitives()])
    return overlay
  }
  overlays.add(loadWhole)
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each overlay, not while drawing
  return function OpenedLater(props: Props) {
    const isOpen = !!isAbout(props)
    const Overlay = useCode(loadWhole, isOpen)
    useAwaited(isOpen && !Overlay, () => {
      props.onOpenChange?.(false)
      props.onClose?.()
    })
    return Overlay && <Overlay {...props} />
  }
}
