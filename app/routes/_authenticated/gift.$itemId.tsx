/*
 * Shows a single gift, named by the id in the address. The static data says christmas-first, since
 * the address itself doesn't tell which plan the gift belongs to.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { GiftDetailPage } from '~/app/planning/gift-page/gift-detail-page'

export const Route = createFileRoute('/_authenticated/gift/$itemId')({
  staticData: { address: 'plain', gifts: 'christmas-first' },
  head: pageHead({
    title: 'Gift details',
    description: 'Price, retailer, delivery and wrapping progress for a single gift on your list.',
    ogDescription: 'Price, retailer, delivery and wrapping progress for a single gift.',
  }),
  component: GiftDetailPage,
})
