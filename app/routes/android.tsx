import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/android')({
  head: pageHead({
    title: 'Android app & sharing',
    description:
      'Install Tovera on Android and share supported product links, text and images straight into your gift planning.',
  }),
  ...comesLater,
})
