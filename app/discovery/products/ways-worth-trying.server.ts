import type { Query } from '~/server/database/database'
import { firstProducts } from '~/server/products/first-products'
import type { Asked } from './asked-for'
import { waysToFind, whatIsThere } from './ways-to-find'

/**
 * Children, and who can't have something, may have nothing of what is asked for. Finding that out once spares them each
 * way of asking.
 */
export async function waysWorthTrying(query: Query, asked: Asked, cantHave: string[]) {
  const mayHaveAll = cantHave.length === 0 && !asked.years?.every((year) => year < 18)
  const found =
    !asked.main ||
    mayHaveAll ||
    (
      await firstProducts(query, {
        columns: 'products.id',
        words: [...whatIsThere(asked), ...cantHave],
        limit: 1,
      })
    ).length > 0
  return waysToFind(asked, { isThere: found })
}
