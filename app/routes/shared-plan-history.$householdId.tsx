import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/shared-plan-history/$householdId')({
  head: pageHead({ title: 'Shared plan history', robots: 'noindex,nofollow' }),
  ...comesLater,
})
