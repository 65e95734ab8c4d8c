import { createFileRoute } from '@tanstack/react-router'
import { NotFoundPage } from '~/app/core/document/not-found-page'
import { pageHead } from '~/app/core/document/page-head'
import { PageOrChild } from '~/app/core/routes/page-or-child'

export const Route = createFileRoute('/_authenticated/birthdays/history')({
  head: pageHead({
    title: 'Birthday History',
    description: 'Past birthday plans, gifts and received-gift memories filed by birthday year.',
  }),
  staticData: { comesLater: true },
  component: () => <PageOrChild page={<NotFoundPage />} />,
})
