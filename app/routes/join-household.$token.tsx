import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/join-household/$token')({
  head: pageHead({
    title: 'Join household',
    description: 'Use a private one-time invitation to join shared gift planning.',
    robots: 'noindex,nofollow',
  }),
  ...comesLater,
})
