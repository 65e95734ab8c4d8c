import { countOf } from '~/app/core/text/count-of'
import { sharedWishlistTitle } from '~/app/sharing/wishlist/shared-wishlist'
import { planEntry, whenWords } from './plan-entries'
import type { SearchEntry } from './search-entry'
import { flattenSearchText, formatSearchDate, joinContextParts } from './search-text'

interface Wish {
  id: string
  name: string
  retailer_name?: string | null
  notes?: string | null
  brand?: string | null
  selected_options?: Record<string, unknown> | null
}

/** Something on the person's own wishlist. */
export const wishEntry = (wish: Wish): SearchEntry => ({
  id: `wishlist-item:${wish.id}`,
  category: 'gifts',
  label: 'Wishlist item',
  title: wish.name,
  context: 'My Wishlist',
  searchText: flattenSearchText([
    wish.name,
    wish.retailer_name,
    wish.notes,
    wish.brand,
    wish.selected_options,
    'my wishlist personal',
  ]),
  historical: false,
  destination: { kind: 'wishlist' },
})

interface SharedWishlist {
  ownerUserId: string
  ownerLabel: string
  itemCount: number
}

/** Somebody else's wishlist. */
export const sharedWishlistEntry = ({ ownerUserId, ownerLabel, itemCount }: SharedWishlist) =>
  planEntry({
    id: `shared-wishlist:${ownerUserId}`,
    title: sharedWishlistTitle(ownerLabel),
    context: joinContextParts(['Shared with you', 'Read only', countOf(itemCount, 'item')]),
    searchText: `${ownerLabel} shared wishlist read only`,
    destination: { kind: 'shared-wishlist', ownerUserId },
  })

interface SharedOccasion {
  occasionId: string
  occasionName: string
  occasionDate: string | null
}

/** An occasion of another household. */
export function sharedOccasionEntry(occasion: SharedOccasion, today: string) {
  const { occasionId, occasionName, occasionDate } = occasion
  const historical = !!occasionDate && occasionDate < today
  return planEntry({
    id: `shared-occasion:${occasionId}`,
    title: occasionName,
    context: joinContextParts([
      'Shared with you',
      'Read only',
      historical ? 'Past occasion · Historical' : formatSearchDate(occasionDate),
    ]),
    searchText: flattenSearchText([
      occasionName,
      occasionDate,
      'shared occasion read only',
      whenWords(historical, occasionDate),
    ]),
    historical,
    destination: { kind: 'shared-occasion', occasionId },
  })
}
