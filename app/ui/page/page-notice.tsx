import { type ComponentProps, useEffect, useRef } from 'react'
import { withClass } from '../with-class'

/** What a page says about what was just saved. It stays in sight, and the form that it answers comes clear of it. */
export function PageNotice(props: ComponentProps<'div'>) {
  const notice = useRef<HTMLDivElement>(null)
  const pressed = useRef<Element>(null)
  useEffect(() => {
    const note = ({ target }: Event) => {
      pressed.current = target instanceof Element ? (target.closest('form') ?? target) : null
    }
    document.addEventListener('click', note, true)
    return () => document.removeEventListener('click', note, true)
  }, [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: whenever it says something else
  useEffect(() => {
    if (!notice.current?.textContent || !pressed.current?.isConnected) return
    const covered =
      pressed.current.getBoundingClientRect().bottom - notice.current.getBoundingClientRect().top
    if (covered > 0) window.scrollBy(0, covered + 8)
  }, [props.children])
  return <div ref={notice} {...withClass('page-notice empty:sr-only', props)} />
}
