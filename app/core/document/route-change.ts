import { useRouter } from '@tanstack/react-router'
import { useEffect } from 'react'

export const routeChangedEvent = 'tov:google-analytics-route-changed'

/** Tells the web analytics, which knows nothing of the router, about each page once its title is there. */
export function useRouteChangeEvent() {
  const router = useRouter()
  useEffect(() => {
    const tell = () => window.dispatchEvent(new Event(routeChangedEvent))
    tell()
    return router.subscribe('onRendered', ({ fromLocation, pathChanged }) => {
      if (fromLocation && pathChanged) tell()
    })
  }, [router])
}
