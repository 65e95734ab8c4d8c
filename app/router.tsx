import { QueryClient } from '@tanstack/react-query'
import { createRouter } from '@tanstack/react-router'
import { BackendError } from './core/backend/backend-error'
import { RootErrorPage } from './core/document/root-error-page'
import { withListedSearch } from './core/routes/listed-search'
import { parseSearch, stringifySearch } from './core/routes/search-string'
import { routeTree } from './routeTree.gen'
import { hearBackFirst } from './ui/overlays/overlay-history'
import { rememberWay } from './ui/page/way-here'

const routes = withListedSearch(routeTree)

export function getRouter() {
  hearBackFirst()
  const queryClient = new QueryClient({ defaultOptions: { queries: { retry: mayYetSucceed } } })
  const router = createRouter({
    routeTree: routes,
    context: { queryClient },
    parseSearch,
    stringifySearch,
    notFoundMode: 'root',
    defaultErrorComponent: RootErrorPage,
    defaultPreload: 'intent',
    defaultPreloadStaleTime: 0,
    scrollRestoration: true,
    // Marks the scripts that the server itself wrote into a document. The browser reads it there.
    ssr: import.meta.env.SSR ? { nonce: crypto.randomUUID() } : undefined,
  })
  rememberWay(router.history)
  return router
}

/** A refusal stays a refusal; only a stumbling network or server is asked again. */
const mayYetSucceed = (failures: number, error: Error) =>
  failures < 3 && !(error instanceof BackendError && error.status && error.status < 500)

declare module '@tanstack/react-router' {
  interface Register {
    router: ReturnType<typeof getRouter>
  }
}
