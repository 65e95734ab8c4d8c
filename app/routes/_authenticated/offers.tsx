/*
 * Serves the offers page at /offers, with the query string run through offersPageParams first.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { offersPageParams } from '~/app/deals/offers/offers-params'
import { OffersPage } from '~/app/deals/offers-page/deals-and-offers-page'

export const Route = createFileRoute('/_authenticated/offers')({
  staticData: { address: 'plain', section: 'offers' },
  head: pageHead({ title: 'UK Gift Deals & Offers' }),
  validateSearch: offersPageParams,
  // Copies lookedFrom out of the history state into the route context. It is not part of the URL,
  // so a pasted link arrives with it undefined.
  beforeLoad: ({ location }) => ({ lookedFrom: location.state.lookedFrom }),
  component: OffersPage,
})
