import { diversifyProducts } from './diversify-products'
import type { RecommendationProduct } from './recommendation-product'

/** The best of every list first, then their second ones; a product that is in several counts once. */
export function mergeRoundRobin<Product extends RecommendationProduct>(lists: Product[][]) {
  const merged = new Map<string, Product>()
  const longest = Math.max(0, ...lists.map((list) => list.length))
  for (let place = 0; place < longest; place++) {
    for (const list of lists) {
      const product = list[place]
      if (product && !merged.has(product.destinationUrl)) merged.set(product.destinationUrl, product)
    }
  }
  return diversifyProducts([...merged.values()])
}
