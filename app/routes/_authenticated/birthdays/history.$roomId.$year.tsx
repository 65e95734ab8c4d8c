/*
 * Shows one past birthday, found by the room and year in the address. It renders inside the
 * history route, which lies inside the birthdays route.
 */
import { createFileRoute } from '@tanstack/react-router'
import { PastBirthdayPage } from '~/app/birthdays/history/past-birthday-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/birthdays/history/$roomId/$year')({
  staticData: { address: 'plain', planner: 'birthday', gifts: 'all' },
  head: pageHead({
    title: 'Past birthday',
    description: 'A read-only record of a previous birthday plan and received gifts.',
  }),
  component: PastBirthdayPage,
})
