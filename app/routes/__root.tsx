import { type QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { createRootRouteWithContext, Outlet } from '@tanstack/react-router'
import { DataIntegrityListener } from '~/app/core/data-integrity/data-integrity-listener'
import { leaveAffiliateScriptBehind } from '~/app/core/document/affiliate-script'
import { DocumentShell } from '~/app/core/document/document-shell'
import { NotFoundPage } from '~/app/core/document/not-found-page'
import { RootErrorPage } from '~/app/core/document/root-error-page'
import { rootHead } from '~/app/core/document/root-head'
import { RouteAnnouncer } from '~/app/core/document/route-announcer'
import { useRouteChangeEvent } from '~/app/core/document/route-change'
import { useServiceWorker } from '~/app/core/document/service-worker'
import { GlobalErrorListeners } from '~/app/core/telemetry/global-error-listeners'
import { Toaster } from '~/app/ui/notices/toaster'

export const Route = createRootRouteWithContext<{ queryClient: QueryClient }>()({
  head: rootHead,
  beforeLoad: ({ location }) => leaveAffiliateScriptBehind(location),
  shellComponent: DocumentShell,
  component: RootComponent,
  notFoundComponent: NotFoundPage,
  errorComponent: RootErrorPage,
})

function RootComponent() {
  const { queryClient } = Route.useRouteContext()
  useRouteChangeEvent()
  useServiceWorker()
  return (
    <QueryClientProvider client={queryClient}>
      <RouteAnnouncer />
      <GlobalErrorListeners />
      <DataIntegrityListener />
      <Outlet />
      <Toaster />
    </QueryClientProvider>
  )
}
