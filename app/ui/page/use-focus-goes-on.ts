import { type SyntheticEvent, useEffect, useRef } from 'react'

/**
 * For a part of a page where what was pressed or chosen may be gone afterwards: the focus goes on to a control marked
 * with `data-next`, which comes to where the other was, under the thumb. Without one the heading is next.
 */
export function useFocusGoesOn<Part extends HTMLElement>(shows = '') {
  const part = useRef<Part>(null)
  const shown = useRef(shows)
  const pressed = useRef<{ control: Element; top: number; scrolled: number } | null>(null)
  useEffect(() => {
    const was = pressed.current
    const isGone = was?.control.isConnected === false && document.activeElement === document.body
    if (shown.current === shows && !isGone) return
    // It may go much later, by what somebody else does: whoever reads on elsewhere by then stays there.
    const placeNow = was && shown.current === shows ? was.top + was.scrolled - scrollY : 0
    const preventScroll = placeNow < 0 || placeNow > innerHeight
    shown.current = shows
    pressed.current = null
    const next = part.current?.querySelector<HTMLElement>('[data-next]')
    if (next) {
      next.focus({ preventScroll: true })
      if (!preventScroll) window.scrollBy(0, next.getBoundingClientRect().top - (was?.top ?? innerHeight / 2))
      return
    }
    const heading = part.current?.querySelector('h2')
    heading?.setAttribute('tabindex', '-1')
    heading?.focus({ preventScroll })
  })
  const remember = ({ target }: SyntheticEvent) => {
    const control = target instanceof Element && target.closest('button, select')
    if (control) pressed.current = { control, top: control.getBoundingClientRect().top, scrolled: scrollY }
  }
  return { ref: part, onClickCapture: remember, onChangeCapture: remember }
}
