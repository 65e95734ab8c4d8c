import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/support')({
  head: pageHead({
    title: 'Support',
    description: 'Contact Tovera support about account, planning or app problems.',
    robots: 'noindex,follow',
    canonical: '/support',
  }),
  ...comesLater,
})
