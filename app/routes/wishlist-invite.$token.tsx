/*
 * Serves the page behind a private wishlist invitation. The token is part of the path, and robots
 * are told neither to index the page nor to follow its links.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { WishlistInvitePage } from '~/app/sharing/wishlist/wishlist-invite-page'

export const Route = createFileRoute('/wishlist-invite/$token')({
  staticData: { isShared: true, isUndisturbed: true },
  head: pageHead({
    title: 'Private wishlist invitation',
    description: 'Sign in to privately open a Personal Wishlist shared with your Tovera account.',
    robots: 'noindex,nofollow',
  }),
  component: WishlistInvitePage,
})
