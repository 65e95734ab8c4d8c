/*
 * Serves the privacy policy at /privacy, outside the authenticated layout. Its canonical address
 * repeats the route path, so both need changing if the page moves.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { PrivacyPage } from '~/app/site/legal/privacy-page'

export const Route = createFileRoute('/privacy')({
  staticData: { address: 'public', isReading: true },
  head: pageHead({
    title: 'Tovera Privacy Policy',
    description:
      'Privacy Policy for Tovera, including data use, sharing, security, retention and account deletion.',
    canonical: '/privacy',
  }),
  component: PrivacyPage,
})
