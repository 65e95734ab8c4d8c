import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/data-use')({
  head: pageHead({
    title: 'Data Use Notice',
    description: 'A plain-English summary of data use in Tovera.',
    canonical: '/data-use',
  }),
  ...comesLater,
})
