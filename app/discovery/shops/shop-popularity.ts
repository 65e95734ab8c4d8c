/** A shop by its number in the affiliate network. */
export interface Shop {
  id: string
  name: string
}

/**
 * Only the order of the weights and being above 0 matter. A shop that isn't here weighs 0 and is
 * never among the popular ones.
 */
const SHOP_POPULARITY_WEIGHTS = new Map([
  ['18484', 12],
  ['3787', 12],
  ['1205', 12],
  ['736', 10],
  ['62675', 10],
  ['2943', 10],
  ['1902', 9],
  ['30663', 9],
])

const HIDDEN_GEM_SHOPS = new Set('46005 45747 68092 120758 66284 79930 31243 130341 120615'.split(' '))

export const shopPopularityWeight = (advertiserId: string) => SHOP_POPULARITY_WEIGHTS.get(advertiserId) ?? 0

/**
 * Sorts a copy, so the caller's array keeps its order. Equal weights fall back to the name.
 */
export const sortShopsByPopularity = <Listed extends Shop>(shops: Listed[]) =>
  [...shops].sort(
    (a, b) =>
      shopPopularityWeight(b.id) - shopPopularityWeight(a.id) || a.name.localeCompare(b.name, 'en-GB'),
  )

/**
 * Filtering comes before the cut to six, so other shops take up no places. Gems weigh 0 here,
 * which leaves them ordered by name.
 */
export function splitFeaturedShops<Listed extends Shop>(shops: Listed[]) {
  const sorted = sortShopsByPopularity(shops)
  return {
    popular: sorted.filter(({ id }) => shopPopularityWeight(id) > 0).slice(0, 6),
    hiddenGems: sorted.filter(({ id }) => HIDDEN_GEM_SHOPS.has(id)).slice(0, 6),
  }
}
