/*
 * Serves the wishlist maker guide, a public page separate from the /wishlist planner itself. Its
 * canonical address comes from guide-addresses and has to match the route path.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { WISHLIST_MAKER_GUIDE_DESCRIPTION, WISHLIST_MAKER_GUIDE_URL } from '~/app/site/guides/guide-addresses'
import { WishlistMakerGuide } from '~/app/site/guides/wishlist-maker-guide'

export const Route = createFileRoute('/guides/wishlist-maker')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Free Online Wishlist Maker UK',
    description: WISHLIST_MAKER_GUIDE_DESCRIPTION,
    canonical: WISHLIST_MAKER_GUIDE_URL,
  }),
  component: WishlistMakerGuide,
})
