/*
 * Puts the user's own wishlist at /wishlist. Wishlists of other people have their own route, keyed
 * by the owner's id.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { WishlistPage } from '~/app/sharing/wishlist/mine/wishlist-page'

export const Route = createFileRoute('/_authenticated/wishlist')({
  staticData: { address: 'plain', planner: 'wishlist' },
  head: pageHead({ title: 'My Wishlist' }),
  component: WishlistPage,
})
