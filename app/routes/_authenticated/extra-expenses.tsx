/*
 * Serves the page for Christmas costs besides gifts. Its static data names the Christmas gifts but
 * no planner, unlike the Christmas route, and link previews get a shorter description.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { ExtraExpensesPage } from '~/app/people/expenses/extra-expenses-page'

export const Route = createFileRoute('/_authenticated/extra-expenses')({
  staticData: { address: 'plain', gifts: 'christmas' },
  head: pageHead({
    title: 'Extra Christmas expenses',
    description:
      'Wrapping paper, cards, postage and everything else that quietly adds to the cost of Christmas.',
    ogDescription: 'Track wrapping, cards, postage and other Christmas costs alongside your gifts.',
  }),
  component: ExtraExpensesPage,
})
