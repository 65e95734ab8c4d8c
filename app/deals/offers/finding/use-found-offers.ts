import { hashKey, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { inSlices } from '~/app/core/in-slices'
import { matchesSubcategory } from '~/app/discovery/categories/matches-subcategory'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { bestOfferRank } from '../rules/best-offers'
import { filterCurrentOffers, isWanted } from '../rules/current-offers'
import { type OfferCategory, offerMatchesCategory } from '../rules/offer-category'
import { parseOfferQuery } from './offer-words'
import { byRelevance, type FoundOffer, relevanceOf } from './search-offers'
import { type OfferSort, sortOffers } from './sort-offers'

interface OfferWish {
  search: string
  category: OfferCategory
  subcategory: string
  sort: OfferSort
}

interface Source {
  /** Whose offers these are, and of which shop. */
  key: unknown[]
  /** When they were read. */
  version: number
  offers: AffiliateOffer[]
}

/** The current offers that fit a wish, in its order. While new ones are looked for, those before stay. */
export function useFoundOffers({ key, version, offers }: Source, wish: OfferWish, now: number) {
  const { data, isPlaceholderData } = useQuery({
    queryKey: ['found-offers', key, version, wish],
    queryFn: ({ signal }) => findOffers(offers, wish, signal),
    placeholderData: (before, query) =>
      hashKey([query?.queryKey[1]]) === hashKey([key]) ? before : undefined,
    structuralSharing: false,
    staleTime: Number.POSITIVE_INFINITY,
    networkMode: 'always',
    retry: false,
  })
  const found = useMemo(() => data && filterCurrentOffers(data, now), [data, now])
  return { found, isLooking: isPlaceholderData }
}

export async function findOffers(offers: AffiliateOffer[], wish: OfferWish, signal?: AbortSignal) {
  const terms = parseOfferQuery(wish.search)
  const found: FoundOffer[] = []
  const look = (offer: AffiliateOffer) => {
    if (!isWanted(offer)) return
    const fitting = relevanceOf(offer, terms)
    if (!fitting || !isOnShelf(offer, wish)) return
    // Known now, it needn't be worked out while sorting.
    if (wish.sort === 'best') bestOfferRank(offer)
    found.push(fitting)
  }
  await inSlices(offers, look, signal)
  const fitting = terms.length > 0 ? byRelevance(found) : found.map(({ offer }) => offer)
  return sortOffers(fitting, wish.sort)
}

const isOnShelf = (offer: AffiliateOffer, { category, subcategory }: OfferWish) =>
  offerMatchesCategory(offer, category) &&
  (subcategory === 'all' || matchesSubcategory(offerAsProduct(offer), category, subcategory))

const offerAsProduct = ({ title, description, retailer }: AffiliateOffer) => ({
  title,
  description,
  retailer,
})
