import type { CatalogueGift, CataloguePage } from '../catalogue/catalogue-gift'
import { CATEGORY_LABELS } from '../categories/subcategories'
import { classifyToy } from '../categories/toys'
import { isNonFestiveGift } from '../products/festive'
import { isValidAffiliateLink } from '../shops/affiliate-link'
import { type Shop, sortShopsByPopularity } from '../shops/shop-popularity'

/** The gifts of all pages read so far, each title of a shop once, and none whose link isn't ours. */
export function shownGifts(pages: CataloguePage[], publisherId: string | undefined) {
  const shown = new Map<string, CatalogueGift>()
  for (const gift of pages.flatMap(({ gifts }) => gifts)) {
    const key = catalogueGiftKey(gift)
    if (!shown.has(key) && isValidAffiliateLink(gift.url, publisherId)) shown.set(key, gift)
  }
  return [...shown.values()]
}

const catalogueGiftKey = ({ advertiserId, title }: CatalogueGift) =>
  `${advertiserId}:${title.toLocaleLowerCase('en-GB').trim()}`

/** Those of the best gifts that are gifts for this occasion. */
export const giftsForOccasion = (
  feed: CatalogueGift[],
  occasion: 'christmas' | 'birthday',
  publisherId: string | undefined,
) =>
  feed.filter(
    (gift) =>
      isValidAffiliateLink(gift.url, publisherId) &&
      (gift.family !== 'toys' || classifyToy(gift).status === 'gift') &&
      (occasion !== 'birthday' || isNonFestiveGift(gift)),
  )

/** What "Gift category" offers. */
export function categoryChoices(gifts: CatalogueGift[]) {
  const found = gifts.map(({ category }) => (category === 'Arts & crafts' ? 'Arts & Crafts' : category))
  return [...new Set([...Object.values(CATEGORY_LABELS), 'Arts & Crafts', ...found])]
}

/** Every shop that is known, those most people know first. */
export function shopChoices(gifts: CatalogueGift[], joined: Shop[]) {
  const names = new Map(gifts.map(({ advertiserId, retailer }) => [advertiserId, retailer]))
  for (const { id, name } of joined) if (!names.has(id)) names.set(id, name)
  return sortShopsByPopularity([...names].map(([id, name]) => ({ id, name })))
}

/** The number of a shop that was picked by its name; "0" if nobody knows it. */
export function shopIdOf(name: string, joined: Shop[], feed: CatalogueGift[]) {
  if (name === 'all') return 'all'
  const id = joined.find((shop) => shop.name === name)?.id
  return id ?? feed.find(({ retailer }) => retailer === name)?.advertiserId ?? '0'
}
