import { useRouter } from '@tanstack/react-router'
import { useEffect, useRef } from 'react'

/** Does for a change of page what a fresh document would do: says its title, and starts the keyboard there. */
export function RouteAnnouncer() {
  const router = useRouter()
  const region = useRef<HTMLDivElement>(null)
  useEffect(() => {
    let pressed: Element | null = null
    // The page may have put the keyboard somewhere itself, such as into a dialog.
    const isLeft = () => [pressed, document.body].includes(document.activeElement)
    const stopBefore = router.subscribe('onBeforeNavigate', () => {
      pressed = document.activeElement
    })
    // While the old page still stands: taking away what has the focus would have the browser lay everything out at once.
    const stopMount = router.subscribe('onBeforeRouteMount', ({ fromLocation, pathChanged }) => {
      if (fromLocation && pathChanged && isLeft()) startAtPage()
    })
    const stopAfter = router.subscribe('onRendered', ({ fromLocation, pathChanged }) => {
      if (!fromLocation || !pathChanged) return
      region.current?.replaceChildren(document.title)
      if (isLeft()) startAtPage()
    })
    return () => {
      stopBefore()
      stopMount()
      stopAfter()
    }
  }, [router])
  return (
    <div
      id="route-announcement"
      ref={region}
      role="status"
      aria-live="polite"
      aria-atomic="true"
      className="sr-only"
    />
  )
}

function startAtPage() {
  const page = document.querySelector('main')
  if (!page || page === document.activeElement) return
  page.tabIndex = -1
  page.style.outline = 'none'
  page.focus({ preventScroll: true })
}
