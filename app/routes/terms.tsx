/*
 * Serves the terms page at /terms, with a fixed title, description and canonical address in its
 * head.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { TermsPage } from '~/app/site/legal/terms-page'

export const Route = createFileRoute('/terms')({
  staticData: { address: 'public', isReading: true },
  head: pageHead({ title: 'Terms of Use', description: 'Terms of use for Tovera.', canonical: '/terms' }),
  component: TermsPage,
})
