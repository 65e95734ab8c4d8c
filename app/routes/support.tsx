/*
 * Serves the support contact page at /support, outside the authenticated layout. It names a
 * canonical address yet asks not to be indexed, while its links may be followed.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SupportPage } from '~/app/site/enquiries/support/support-page'

export const Route = createFileRoute('/support')({
  staticData: { address: 'plain', isReading: true },
  head: pageHead({
    title: 'Support',
    description: 'Contact Tovera support about account, planning or app problems.',
    robots: 'noindex,follow',
    canonical: '/support',
  }),
  component: SupportPage,
})
