import { type AnyRouter, useLocation, useMatch, useRouter } from '@tanstack/react-router'

/** What a route says of its page. Whatever it doesn't say isn't so. */
export interface PageFacts {
  /**
   * Who may learn the address: `public` ones stand in search engines and web analytics, `plain` ones open nothing by
   * themselves. Without a word it counts as a key, and nobody else learns it.
   */
  address?: 'public' | 'plain'
  /** There is only something to read, so a message stands in its place and needs no toast. */
  isReading?: true
  /** An account begins or ends here. */
  isAccount?: true
  /** An invitation, or what others share: nothing of one's own belongs there. */
  isShared?: true
  /** Nobody is called away from here. */
  isUndisturbed?: true
  /** Which tab it lights up. Pages of events have their own way around. */
  section?: 'plans' | 'favourites' | 'offers' | 'shops' | 'search' | 'account' | 'events'
  /** What is planned there. */
  planner?: 'christmas' | 'birthday' | 'occasion' | 'wishlist'
  /** It is about the list that is open, as every page with gifts is, and says which that is. */
  ofOneList?: true
  /** It shows nothing without the household's people and these gifts. */
  gifts?: 'christmas' | 'christmas-first' | 'all' | 'all-anew'
}

declare module '@tanstack/react-router' {
  interface StaticDataRouteOption extends PageFacts {}
}

/** What the page at the browser's address says of itself. */
export function usePage() {
  const router = useRouter()
  return useLocation({ select: ({ pathname }) => pageAt(router, pathname) })
}

/** What the page that this is part of says of itself, also while the browser is on its way to another. */
export const useOwnPage = (): PageFacts =>
  useMatch({ strict: false, shouldThrow: false, select: ({ staticData }) => staticData }) ?? {}

export const pageAt = (router: AnyRouter, path: string): PageFacts =>
  routeAt(router, path)?.options.staticData ?? {}

/** Whether these lead to a page that needs a sign-in. The browser draws those. */
export const needSignIn = (matches: { routeId: string }[]) =>
  matches.some(({ routeId }) => routeId === '/_authenticated')

/** The path as others may learn it: of a key only its form. */
export function tellablePath(router: AnyRouter, path: string) {
  if (pageAt(router, path).address) return path
  return routeAt(router, path)?.fullPath.replaceAll('$', ':') ?? '/:unknown'
}

function routeAt(router: AnyRouter, path: string) {
  const [, params, route] = router.getMatchedRoutes(path)
  // Where nothing is, the router names the closest page above.
  return '**' in params ? undefined : route
}
