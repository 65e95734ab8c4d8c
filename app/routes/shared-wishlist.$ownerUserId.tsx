/*
 * Shows another person's wishlist, looked up by the owner's user id in the path rather than by a
 * share token.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { SharedWishlistPage } from '~/app/sharing/wishlist/shared/shared-wishlist-page'

export const Route = createFileRoute('/shared-wishlist/$ownerUserId')({
  staticData: { address: 'plain', isShared: true },
  head: pageHead({ title: 'Shared Personal Wishlist', robots: 'noindex,nofollow' }),
  component: SharedWishlistPage,
})
