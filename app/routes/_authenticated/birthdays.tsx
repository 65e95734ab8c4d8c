/*
 * Serves the birthday planner's home and is the parent of the history and person routes.
 */
import { createFileRoute } from '@tanstack/react-router'
import { BirthdaysHomePage } from '~/app/birthdays/home/birthdays-home-page'
import { pageHead } from '~/app/core/document/page-head'
import { PageOrChild } from '~/app/core/routes/page-or-child'

export const Route = createFileRoute('/_authenticated/birthdays')({
  staticData: { address: 'plain', planner: 'birthday', gifts: 'all' },
  head: pageHead({
    title: 'Birthday planner',
    description: 'Plan birthday gifts, budgets and celebrations without losing track of what you bought.',
  }),
  // The child routes render through this component, so it must give way to them; the home page
  // alone would hide them.
  component: () => <PageOrChild page={<BirthdaysHomePage />} />,
})
