import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { comesLater } from '~/app/core/routes/comes-later'
import { offersPageParams } from '~/app/deals/offers/offers-params'

export const Route = createFileRoute('/_authenticated/offers')({
  head: pageHead({ title: 'UK Gift Deals & Offers' }),
  validateSearch: offersPageParams,
  ...comesLater,
})
