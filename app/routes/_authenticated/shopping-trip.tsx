/*
 * Puts the shopping trip page at /shopping-trip under the authenticated layout, in the account
 * section and with all gifts requested.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { ShoppingTripPage } from '~/app/deals/shopping-trip/shopping-trip-page'

export const Route = createFileRoute('/_authenticated/shopping-trip')({
  staticData: { address: 'plain', section: 'account', gifts: 'all' },
  head: pageHead({ title: 'Shopping Trip' }),
  component: ShoppingTripPage,
})
