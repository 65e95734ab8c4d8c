/*
 * Serves the newsletter page. The 'no-referrer' policy tells browsers not to send this address,
 * including its query string, to the sites it links to.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { NewsletterPage } from '~/app/site/newsletter/newsletter-page'

export const Route = createFileRoute('/newsletter')({
  staticData: { isReading: true },
  head: pageHead({
    title: 'Gift inspiration newsletter',
    description: 'Opt in to Tovera gift inspiration and voucher emails every 3 days.',
    robots: 'noindex,follow',
    referrer: 'no-referrer',
  }),
  component: NewsletterPage,
})
