/*
 * Builds the app's router and ties it to the parts that listen to the browser: back presses,
 * typing, pasting, focus and presses. The listeners start first, then the router is made, then its
 * history and rendering are observed.
 */
import { createRouter } from '@tanstack/react-router'
import { queryClient } from './core/backend/query-client'
import { tabStorage } from './core/device-storage/device-storage'
import { leadsToPlace } from './core/document/first-place'
import { RootErrorPage } from './core/document/root-error-page'
import { withListedSearch } from './core/routes/listed-search'
import { parseSearch, stringifySearch } from './core/routes/search-string'
import { routeTree } from './routeTree.gen'
import { hearCutPaste } from './ui/fields/hear-cut-paste'
import { hearFocusLost } from './ui/hear-focus-lost'
import { hearBackFirst } from './ui/overlays/overlay-history'
import { rememberWay } from './ui/page/way-here'
import { hearPresses, noteChange } from './ui/press-once'
import { hearTyping } from './ui/typed/typed-words'

const routes = withListedSearch(routeTree)

export function getRouter() {
  // Comes before createRouter, which makes the browser history with its own popstate listener.
  // Listeners on one target run in the order they were added.
  hearBackFirst()
  hearTyping()
  hearCutPaste()
  hearPresses()
  hearFocusLost()
  const router = createRouter({
    routeTree: routes,
    context: { queryClient: queryClient() },
    parseSearch,
    stringifySearch,
    notFoundMode: 'root',
    defaultErrorComponent: RootErrorPage,
    defaultPreload: 'intent',
    defaultPreloadStaleTime: 0,
    scrollRestoration: leadsToPlace,
    // Marks the scripts that the server itself wrote into a document. The browser reads it there.
    ssr: import.meta.env.SSR ? { nonce: crypto.randomUUID() } : undefined,
  })
  rememberWay(router.history, tabStorage)
  // A change of search alone leaves pathChanged false and isn't noted.
  router.subscribe('onRendered', ({ pathChanged }) => pathChanged && noteChange())
  return router
}

/**
 * Lets links and redirects throughout the app be type-checked against these routes.
 */
declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof getRouter>
  }
}
