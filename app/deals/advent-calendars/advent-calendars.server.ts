/*
 * Reads the calendars from the products table, best rank first and by id where ranks are equal,
 * leaving out those marked rude. Rows for which no link can be made are dropped.
 */
import { has, mark } from '~/app/discovery/products/product-words'
import { linkTo, type ProductRow, productColumns } from '~/server/products/product-row'
import { service } from '~/server/service'
import type { AdventCalendars } from './advent-calendar'

const MOST_CALENDARS = 1_000

export async function adventCalendars(): Promise<AdventCalendars> {
  const { database } = await service()
  const rows = await database.asServer((query) =>
    query<ProductRow>(
      `select ${productColumns} from products join shops on shops.id = shop_id
       where words @@ $1::tsquery order by rank desc, id limit ${MOST_CALENDARS + 1}`,
      [`${has(mark.adventCalendar)}&!${has(mark.rude)}`],
    ),
  )
  const products = rows.slice(0, MOST_CALENDARS).flatMap((row) => {
    const url = linkTo(row)
    const { id, retailer, title, price, image, shop_id: advertiserId } = row
    return url ? [{ id: String(id), retailer, title, price, image, url, advertiserId }] : []
  })
  // Judged by the rows before any were dropped: the query asks for 1,001, so the extra one proves
  // that there are more.
  return { products, coverageLimited: rows.length > MOST_CALENDARS }
}
