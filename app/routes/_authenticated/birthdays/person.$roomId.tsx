/*
 * Shows the plan for one person, whose room is named in the address. It is a child of the
 * birthdays route and appears through its PageOrChild.
 */
import { createFileRoute } from '@tanstack/react-router'
import { BirthdayPersonPage } from '~/app/birthdays/person/birthday-person-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/birthdays/person/$roomId')({
  staticData: { address: 'plain', planner: 'birthday', gifts: 'all' },
  head: pageHead({
    title: 'Birthday plan',
    description: 'Plan birthday gifts, budget and party spending for one person.',
  }),
  component: BirthdayPersonPage,
})
