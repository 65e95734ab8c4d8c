import { useLocation } from '@tanstack/react-router'
import { useEffect } from 'react'

export const routeChangedEvent = 'tov:google-analytics-route-changed'

/** Tells the web analytics, which knows nothing of the router, about each page. */
export function useRouteChangeEvent() {
  const path = useLocation({ select: ({ pathname }) => pathname })
  // biome-ignore lint/correctness/useExhaustiveDependencies: the path itself is the occasion
  useEffect(() => {
    window.dispatchEvent(new Event(routeChangedEvent))
  }, [path])
}
