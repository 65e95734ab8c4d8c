import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/birthdays/history/$roomId/$year')({
  head: pageHead({
    title: 'Past birthday',
    description: 'A read-only record of a previous birthday plan and received gifts.',
  }),
  ...comesLater,
})
