import { queryOptions } from '@tanstack/react-query'
import type { SharingOutcome } from '../access/share-access'
import { watched } from '../access/watched'

/** What an owner is called who has no name to show. */
export const UNNAMED_OWNER = 'Shared wishlist'

/** What their wishlist is called in lists. */
export const sharedWishlistTitle = (ownerLabel: string) =>
  ownerLabel === UNNAMED_OWNER ? 'Personal Wishlist' : `${ownerLabel}’s Wishlist`

/** Somebody else's wishlist, in a list of those I may look at. */
export interface SharedWishlistSummary {
  ownerUserId: string
  ownerLabel: string
  itemCount: number
  grantedAt: string
}

/** Somebody else's wishlist as I may see it. */
export interface SharedPersonalWishlist extends SharingOutcome {
  ownerLabel?: string
  items?: SharedWishlistItem[]
}

export interface SharedWishlistItem {
  id: string
  name: string
  image: string | null
  price: number | null
  brand: string | null
  retailerName: string | null
  productUrl: string | null
  notes: string | null
  selectedOptions: Record<string, string>
  /** I bought it, and have a private copy in my own plans. */
  claimedByMe: boolean
  /** Somebody else did. Nobody is told who. */
  claimedByOther: boolean
  importedItemId: string | null
  /** What my copy is called, where the wish is called something else by now. */
  copyName: string | null
  /** Null when there is no bought copy. */
  wrappedByMe: boolean | null
}

/** My copy is on my list again, but not bought yet. */
export const isCopyToBuy = ({ claimedByMe, importedItemId, wrappedByMe }: SharedWishlistItem) =>
  claimedByMe && importedItemId !== null && wrappedByMe === null

export interface WishlistImport extends SharingOutcome {
  /** `claimed`: by somebody else. `already_yours`: a further copy has to be asked for. */
  code?: 'claimed' | 'already_yours'
}

/** Every wishlist that others share with me: on the home, in the search and in their own list. */
export const sharedWishlistsQuery = (enabled = true) =>
  queryOptions({
    queryKey: ['shared-personal-wishlists'],
    enabled,
    queryFn: async () => (await import('./wishlist-sharing.functions')).listSharedPersonalWishlists(),
  })

export const sharedWishlistQuery = (ownerUserId: string, enabled = true) =>
  queryOptions({
    queryKey: ['shared-personal-wishlist', ownerUserId],
    enabled,
    queryFn: async () =>
      (await import('./wishlist-sharing.functions')).getSharedPersonalWishlist({ data: { ownerUserId } }),
    ...watched,
  })
