import { createFileRoute } from '@tanstack/react-router'
import { NotFoundPage } from '~/app/core/document/not-found-page'
import { pageHead } from '~/app/core/document/page-head'
import { PageOrChild } from '~/app/core/routes/page-or-child'

export const Route = createFileRoute('/_authenticated/birthdays')({
  head: pageHead({
    title: 'Birthday planner',
    description: 'Plan birthday gifts, budgets and celebrations without losing track of what you bought.',
  }),
  staticData: { comesLater: true },
  component: () => <PageOrChild page={<NotFoundPage />} />,
})
