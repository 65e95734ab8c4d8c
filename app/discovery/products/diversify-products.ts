/*
 * Moves products further down where their family, brand or shop already has its share. Each round
 * walks them in the order given and takes those whose traits all have room, so earlier ones win
 * within a round and the rest wait for looser caps.
 */
import { cleanText } from '../words/search-tokens'
import { productFamilyKey } from './product-family'
import type { RecommendationProduct } from './recommendation-product'

/**
 * Counts carry over, so these are totals: a brand with 3 chosen in the first round gets at most 3
 * more in the second. The last round must stay uncapped, or what is left over would be lost.
 */
const ROUNDS = [
  { family: 2, brand: 3, shop: 4 },
  { family: 4, brand: 6, shop: 8 },
  { family: Infinity, brand: Infinity, shop: Infinity },
]

/** The same products, with no one kind, brand or shop filling the top. */
export function diversifyProducts<Product extends RecommendationProduct>(products: Product[]) {
  if (products.length <= 2) return [...products]
  const counts = new Map<string, number>()
  const chosen = new Map<string, Product>()
  const candidates = products.map((product) => ({
    product,
    identity: `${product.destinationUrl}|${product.productId || product.title}`,
    traits: traitsOf(product),
  }))
  for (const caps of ROUNDS) {
    for (const { product, identity, traits } of candidates) {
      const full = traits.some(({ kind, key }) => (counts.get(key) ?? 0) >= caps[kind])
      if (full || chosen.has(identity)) continue
      chosen.set(identity, product)
      for (const { key } of traits) counts.set(key, (counts.get(key) ?? 0) + 1)
    }
  }
  return [...chosen.values()]
}

/**
 * A blank brand or shop gives no trait, so products without one don't fill a cap together.
 */
function traitsOf(product: RecommendationProduct) {
  const brand = cleanText(product.brand, 120).toLowerCase()
  const shop = cleanText(product.retailer, 160).toLowerCase()
  return [
    { kind: 'family' as const, key: `family ${productFamilyKey(product)}` },
    ...(brand ? [{ kind: 'brand' as const, key: `brand ${brand}` }] : []),
    ...(shop ? [{ kind: 'shop' as const, key: `shop ${shop}` }] : []),
  ]
}
