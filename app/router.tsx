import { createRouter } from '@tanstack/react-router'
import { queryClient } from './core/backend/query-client'
import { RootErrorPage } from './core/document/root-error-page'
import { parseSearch, stringifySearch } from './core/routes/search-string'
import { routeTree } from './routeTree.gen'
import { hearBackFirst } from './ui/overlays/overlay-history'

export function getRouter() {
  hearBackFirst()
  return createRouter({
    routeTree,
    context: { queryClient: queryClient() },
    parseSearch,
    stringifySearch,
    notFoundMode: 'root',
    defaultErrorComponent: RootErrorPage,
    defaultPreload: 'intent',
    defaultPreloadStaleTime: 0,
    scrollRestoration: true,
  })
}

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof getRouter>
  }
}
