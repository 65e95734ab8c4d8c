import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/birthdays/person/$roomId')({
  head: pageHead({
    title: 'Birthday plan',
    description: 'Plan birthday gifts, budget and party spending for one person.',
  }),
  ...comesLater,
})
