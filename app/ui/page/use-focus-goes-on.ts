import { type SyntheticEvent, useEffect, useRef } from 'react'
import { headingOf } from '../way-on'

/**
 * For a part of a page whose content gives way to another when `shows` changes: the focus goes on to a control marked
 * with `data-next`, which comes to where the pressed one was, under the thumb. Without one the heading is next.
 */
export function useFocusGoesOn<Part extends HTMLElement>(shows: string) {
  const part = useRef<Part>(null)
  const shown = useRef(shows)
  const pressedAt = useRef<number>(null)
  useEffect(() => {
    if (shown.current === shows) return
    shown.current = shows
    const next = part.current?.querySelector<HTMLElement>('[data-next]')
    if (next) {
      next.focus({ preventScroll: true })
      window.scrollBy(0, next.getBoundingClientRect().top - (pressedAt.current ?? innerHeight / 2))
      return
    }
    if (part.current) headingOf(part.current)?.focus()
  }, [shows])
  const onClickCapture = ({ target }: SyntheticEvent) => {
    const button = target instanceof Element && target.closest('button')
    if (button) pressedAt.current = button.getBoundingClientRect().top
  }
  return { ref: part, onClickCapture }
}
