import { useEffect, useRef } from 'react'

/**
 * For a page that goes on step by step: where the pressed button is gone with its step, the focus comes to the first
 * heading of the next. The page stays where it is, so that Back leads to the same place.
 */
export function useHeadingNext(step: string) {
  const page = useRef<HTMLDivElement>(null)
  const shown = useRef(step)
  useEffect(() => {
    if (shown.current === step) return
    shown.current = step
    if (document.activeElement !== document.body) return
    const heading = page.current?.querySelector('h2')
    heading?.setAttribute('tabindex', '-1')
    heading?.focus({ preventScroll: true })
  }, [step])
  return page
}
