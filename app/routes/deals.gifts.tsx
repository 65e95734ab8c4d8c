/*
 * Serves the public gift deals page, fetching its deals in the loader before the page renders.
 * Title, description and canonical address come from shared constants, while the route path is
 * written here, so a move touches both.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import {
  DEALS_PAGE_DESCRIPTION,
  DEALS_PAGE_TITLE,
  DEALS_PAGE_URL,
} from '~/app/deals/public-deals/public-deals-address'
import { PublicGiftDealsPage } from '~/app/deals/public-deals/public-gift-deals-page'

export const Route = createFileRoute('/deals/gifts')({
  staticData: { address: 'public' },
  head: publicPageHead({
    title: DEALS_PAGE_TITLE,
    description: DEALS_PAGE_DESCRIPTION,
    canonical: DEALS_PAGE_URL,
  }),
  // Every page loads this file, but few lead here.
  loader: async () => {
    // If the import or the fetch fails, the loader rejects and the router shows its error state
    // instead of the page.
    const { getPublicGiftDeals } = await import('~/app/deals/public-deals/public-deals.functions')
    return getPublicGiftDeals()
  },
  component: PublicGiftDealsPage,
})
