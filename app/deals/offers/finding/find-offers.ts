/*
 * Searches a list of offers for a wish: words, category, subcategory and order. The words are read
 * once, then inSlices hands each offer to a check that collects what fits. Only after that are the
 * finds put in order, first by relevance and then by the chosen sort.
 */
import { inSlices } from '~/app/core/in-slices'
import { matchesSubcategory } from '~/app/discovery/categories/matches-subcategory'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { bestOfferRank } from '../rules/best-offers'
import { isWanted } from '../rules/current-offers'
import { type OfferCategory, offerMatchesCategory } from '../rules/offer-category'
import { parseOfferQuery } from './offer-words'
import { byRelevance, type FoundOffer, relevanceOf } from './search-offers'
import { type OfferSort, sortOffers } from './sort-offers'

export interface OfferWish {
  search: string
  category: OfferCategory
  subcategory: string
  sort: OfferSort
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
  // Without search terms every score is 0, so the offers simply keep the order they came in.
  const fitting = terms.length > 0 ? byRelevance(found) : found.map(({ offer }) => offer)
  // This comes last and so outweighs relevance, which still shows where the sort finds two offers
  // equal.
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
