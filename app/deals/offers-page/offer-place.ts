import { hasSubcategories } from '~/app/discovery/categories/subcategories'
import type { OffersPageParams } from '../offers/offers-params'
import type { OfferCategory } from '../offers/rules/offer-category'

/** Where somebody is among the offers: first a category, then a part of it, then the offers. */
export interface OfferPlace {
  stage: 'categories' | 'subcategories' | 'results'
  category: OfferCategory
  /** Or "all". */
  subcategory: string
  /** The shop's number, or null for all shops. */
  shop: string | null
}

export function placeInAddress(params: OffersPageParams): OfferPlace {
  const category = params.voucherCategory ?? params.category ?? 'all'
  const shop = params.shop ?? null
  const stage = params.browse ?? firstStage(category, shop)
  // Not every category has parts.
  if (stage === 'subcategories' && !hasSubcategories(category)) {
    return { stage: 'categories', category, subcategory: 'all', shop }
  }
  return { stage, category, subcategory: (stage === 'results' && params.subcategory) || 'all', shop }
}

export const firstStage = (category: OfferCategory, shop: string | null = null) =>
  shop || (category !== 'all' && !hasSubcategories(category))
    ? 'results'
    : category === 'all'
      ? 'categories'
      : 'subcategories'

export const addressOf = ({ stage, category, subcategory, shop }: OfferPlace): OffersPageParams => ({
  view: 'offers',
  browse: stage,
  voucherCategory: category === 'all' ? undefined : category,
  subcategory: stage === 'results' && subcategory !== 'all' ? subcategory : undefined,
  shop: shop ?? undefined,
})
