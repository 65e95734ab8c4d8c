/*
 * Serves the privacy operations page at /privacy-operations. Being under the authenticated layout,
 * it also asks search engines not to index it or follow its links.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { PrivacyOperationsPage } from '~/app/site/enquiries/privacy/privacy-operations-page'

export const Route = createFileRoute('/_authenticated/privacy-operations')({
  staticData: { address: 'plain', section: 'account' },
  head: pageHead({ title: 'Private privacy operations', robots: 'noindex,nofollow' }),
  component: PrivacyOperationsPage,
})
