/*
 * Serves the savings page at /savings. The old /price-watches address redirects here, so moving
 * this route means updating that redirect too.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SavingsPage } from '~/app/deals/savings/savings-page'

export const Route = createFileRoute('/_authenticated/savings')({
  staticData: { address: 'plain' },
  head: pageHead({ title: 'Savings' }),
  component: SavingsPage,
})
