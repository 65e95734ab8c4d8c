import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/terms')({
  head: pageHead({ title: 'Terms of Use', description: 'Terms of use for Tovera.', canonical: '/terms' }),
  ...comesLater,
})
