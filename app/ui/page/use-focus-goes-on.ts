import { type MouseEvent, useEffect, useRef } from 'react'

/**
 * For a part of a page where what was pressed may be gone afterwards: the focus goes on to a control marked with
 * `data-next`, which comes to where that button was, under the thumb. Without one the heading is next.
 */
export function useFocusGoesOn<Part extends HTMLElement>(shows = '') {
  const part = useRef<Part>(null)
  const shown = useRef(shows)
  const pressed = useRef<{ button: Element; top: number } | null>(null)
  useEffect(() => {
    const was = pressed.current
    const isGone = was?.button.isConnected === false && document.activeElement === document.body
    if (shown.current === shows && !isGone) return
    shown.current = shows
    pressed.current = null
    const next = part.current?.querySelector<HTMLElement>('[data-next]')
    if (next) {
      next.focus({ preventScroll: true })
      window.scrollBy(0, next.getBoundingClientRect().top - (was?.top ?? innerHeight / 2))
      return
    }
    const heading = part.current?.querySelector('h2')
    heading?.setAttribute('tabindex', '-1')
    heading?.focus()
  })
  return {
    ref: part,
    onClickCapture: ({ target }: MouseEvent) => {
      const button = target instanceof Element && target.closest('button')
      if (button) pressed.current = { button, top: button.getBoundingClientRect().top }
    },
  }
}
