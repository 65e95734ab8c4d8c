import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/delete-account-info')({
  head: pageHead({
    title: 'Delete your Tovera account and data',
    description:
      'Public instructions and request form for deleting a Tovera account and associated account data.',
    canonical: '/delete-account-info',
  }),
  ...comesLater,
})
