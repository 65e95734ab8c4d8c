/*
 * Turns one-finger touches on the document into opening or closing a drawer. The hook remembers
 * where a touch began, if that place is free for it, and at its end hands both points to
 * drawerSwipeAction, whose answer goes to setOpen.
 */
import { useEffect, useEffectEvent } from 'react'

interface Swipe {
  open: boolean
  startX: number
  startY: number
  endX: number
  endY: number
}

/** A level swipe opens the drawer from the left edge, and closes it from anywhere. */
export function drawerSwipeAction({ open, startX, startY, endX, endY }: Swipe) {
  const [across, down] = [endX - startX, endY - startY]
  // With 100 across, up to 50 down still counts as level.
  const isSwipe = Math.abs(across) >= 64 && Math.abs(down) <= Math.abs(across) / 2
  if (!isSwipe) return null
  if (open) return across < 0 ? 'close' : null
  return across > 0 && startX <= 64 ? 'open' : null
}

export function useDrawerSwipe(open: boolean, setOpen: (open: boolean) => void) {
  const act = useEffectEvent((from: Touch, to: Touch) => {
    const action = drawerSwipeAction({
      open,
      startX: from.clientX,
      startY: from.clientY,
      endX: to.clientX,
      endY: to.clientY,
    })
    if (action) setOpen(action === 'open')
  })
  // An open drawer skips the look for dialogs and scrolled lists, so it can be swiped shut from
  // above them too.
  const isFree = useEffectEvent((target: EventTarget | null) => {
    if (!(target instanceof Element) || target.closest(ownGestures)) return false
    return open || !(document.querySelector(openOverlay) || scrollsBack(target))
  })

  // The effect events see the current open state, so the listeners needn't be attached again when
  // it changes.
  useEffect(() => {
    let from: Touch | undefined
    const start = ({ touches, target }: TouchEvent) => {
      // A second finger forgets the start, so a pinch never counts as a swipe.
      from = touches.length === 1 && isFree(target) ? touches[0] : undefined
    }
    const end = ({ changedTouches: [to, ...others] }: TouchEvent) => {
      if (from && to && !others.length) act(from, to)
      from = undefined
    }
    const cancel = () => {
      from = undefined
    }
    const listening = new AbortController()
    const options = { passive: true, signal: listening.signal }
    document.addEventListener('touchstart', start, options)
    document.addEventListener('touchend', end, options)
    document.addEventListener('touchcancel', cancel, options)
    return () => listening.abort()
  }, [])
}

/** Whether the same swipe scrolls a sideways list back. */
function scrollsBack(target: Element | null): boolean {
  // Climbs through the parents until one is scrolled away from its left end.
  return !!target && (target.scrollLeft > 0 || scrollsBack(target.parentElement))
}

const openOverlay = ':is([role="dialog"], [role="alertdialog"])[data-state="open"]'
const ownGestures =
  'input, textarea, select, [contenteditable]:not([contenteditable="false"]), [role="slider"], [data-drawer-swipe-ignore]'
