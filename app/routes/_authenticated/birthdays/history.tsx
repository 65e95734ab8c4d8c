/*
 * Lists past birthdays and is the parent of the route for a single room and year.
 */
import { createFileRoute } from '@tanstack/react-router'
import { BirthdayHistoryPage } from '~/app/birthdays/history/birthday-history-page'
import { pageHead } from '~/app/core/document/page-head'
import { PageOrChild } from '~/app/core/routes/page-or-child'

export const Route = createFileRoute('/_authenticated/birthdays/history')({
  staticData: { address: 'plain', planner: 'birthday', gifts: 'all' },
  head: pageHead({
    title: 'Birthday History',
    description: 'Past birthday plans, gifts and received-gift memories filed by birthday year.',
  }),
  // Lets that single birthday take the place of the list; without it the child would never show.
  component: () => <PageOrChild page={<BirthdayHistoryPage />} />,
})
