/*
 * Serves the support operations page at /support-operations, under the authenticated layout.
 * Search engines are asked not to index it or follow its links.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SupportOperationsPage } from '~/app/site/enquiries/support/support-operations-page'

export const Route = createFileRoute('/_authenticated/support-operations')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Support operations', robots: 'noindex,nofollow' }),
  component: SupportOperationsPage,
})
