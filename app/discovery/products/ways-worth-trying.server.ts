import type { Query } from '~/server/database/database'
import { firstProducts } from '~/server/products/first-products'
import type { Asked } from './asked-for'
import { waysToFind, whatIsThere } from './ways-to-find'

/** Children may have nothing of much that is asked for. Finding that out once spares them each way of asking. */
export async function waysWorthTrying(query: Query, asked: Asked) {
  const isChild = asked.years?.every((year) => year < 18)
  const found =
    !asked.main ||
    !isChild ||
    (await firstProducts(query, { columns: 'products.id', words: whatIsThere(asked), limit: 1 })).length > 0
  return waysToFind(asked, { isThere: found })
}
