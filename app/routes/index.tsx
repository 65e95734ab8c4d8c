import { createFileRoute, redirect } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/')({
  head: publicPageHead({
    title: 'Christmas Gift List & Budget Planner UK',
    description:
      'Tovera is a UK gift planner for Christmas and birthdays. Organise presents by person, track gift budgets, save ideas and see what is bought or wrapped.',
    canonical: '/',
  }),
  beforeLoad: () => {
    throw redirect({ to: '/christmas' })
  },
})
