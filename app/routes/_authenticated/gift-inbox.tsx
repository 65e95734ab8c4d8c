import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'

export const Route = createFileRoute('/_authenticated/gift-inbox')({
  head: pageHead({
    title: 'Gift Inbox',
    description: 'Save gift ideas first and decide who or what occasion they belong to later.',
  }),
  ...comesLater,
})
