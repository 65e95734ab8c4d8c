import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import { parseShopId } from '~/app/deals/offers/offers-params'

export const Route = createFileRoute('/_authenticated/shops')({
  head: pageHead({ title: 'Discover Shops' }),
  validateSearch: (raw: { shop?: string }) => ({ shop: parseShopId(raw.shop) }),
  ...comesLater,
})
