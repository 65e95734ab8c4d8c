/*
 * Serves the shop directory at /shops, optionally opened on one shop.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { parseShopId } from '~/app/deals/offers/offers-params'
import { ShopsPage } from '~/app/deals/shops/shops-page'

export const Route = createFileRoute('/_authenticated/shops')({
  staticData: { address: 'plain', section: 'shops' },
  head: pageHead({ title: 'Discover Shops' }),
  // The id from the URL goes through parseShopId, from the same module as the offers parameters,
  // before the page can read it.
  validateSearch: (raw: { shop?: string }) => ({ shop: parseShopId(raw.shop) }),
  component: ShopsPage,
})
