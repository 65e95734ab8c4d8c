import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/plan-invite/$token')({
  head: pageHead({
    title: 'Private plan invitation',
    description: 'Review and accept one private Tovera plan invitation.',
    robots: 'noindex,nofollow',
  }),
  ...comesLater,
})
