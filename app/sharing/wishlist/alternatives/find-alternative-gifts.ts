import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { MAX_QUERY_LENGTH } from '~/app/discovery/gift-finder/choices'
import type { RecommendationProduct } from '~/app/discovery/products/recommendation-product'
import { productKey } from '~/app/planning/price-watches/product-page'
import type { SharedWishlistItem } from '../shared-wishlist'

type Wish = Pick<SharedWishlistItem, 'name' | 'brand' | 'price' | 'productUrl'>
interface Bounds {
  budgetMin?: number
  budgetMax?: number
}

const MOST = 6

/** Products like a wish that somebody else has bought: some cheaper, some alike, some dearer. */
export async function findAlternativeGifts({ name, brand, price, productUrl }: Wish) {
  const { recommendGiftProductPage } = await import('~/app/discovery/products/recommendations.functions')
  const query = collapseWhitespace([brand, name].filter(Boolean).join(' '), MAX_QUERY_LENGTH)
  const find = async (bounds: Bounds) => {
    try {
      const data = { query, offset: 0, allowExperiences: false, ...bounds }
      const { ok, products } = await recommendGiftProductPage({ data })
      return ok ? products : []
    } catch {
      // The other budgets may still have an answer.
      return []
    }
  }
  const found = await Promise.all(budgetsAround(price).map(find))
  const best = dedupeAlternatives(
    found.flatMap((products) => products.slice(0, 2)),
    productUrl,
  )
  if (best.length >= MOST) return best
  return dedupeAlternatives([...best, ...(await find({}))], productUrl).slice(0, MOST)
}

function budgetsAround(price: number | null): Bounds[] {
  const pounds = price && price > 0 ? price : 50
  const bounds = [
    [0, Math.max(15, 0.6 * pounds)],
    [0.55 * pounds, Math.max(30, 1.05 * pounds)],
    [Math.max(10, 0.95 * pounds), Math.max(60, 1.8 * pounds)],
  ] as const
  return bounds.map(([min, max]) => ({ budgetMin: wholePounds(min), budgetMax: wholePounds(max) }))
}

/** Half a pound counts as one, also where 0.55 × 50 comes out a hair too low. */
const wholePounds = (pounds: number) => Math.round(Number(pounds.toFixed(6)))

/** Each product once, and never the wish itself. */
function dedupeAlternatives(products: RecommendationProduct[], excluded: string | null) {
  // A wish from the catalogue has our click link, the same product found here the shop's page.
  const seen = new Set(['', productKey(excluded ?? '')])
  return products.filter(({ destinationUrl, url }) => {
    const identity = productKey(destinationUrl || url)
    const isNew = !seen.has(identity)
    seen.add(identity)
    return isNew
  })
}
