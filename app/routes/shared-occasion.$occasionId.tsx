import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/shared-occasion/$occasionId')({
  head: pageHead({ title: 'Shared occasion', robots: 'noindex,nofollow' }),
  ...comesLater,
})
