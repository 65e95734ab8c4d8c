import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/shared-plan-archive/$householdId/$archiveKey')({
  head: pageHead({ title: 'Archived shared plan', robots: 'noindex,nofollow' }),
  ...comesLater,
})
