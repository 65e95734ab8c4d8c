import type { Query } from '../database/database'

/** What the feeds tell of a product's price, in pounds. */
export interface CheckedPrice {
  id: number
  page_key: string
  retailer: string
  price: number
  /** As a feed last held the product. */
  checked_at: string | null
  is_fresh: boolean
}

/** Prices count as fresh for two days, since feeds are read once a day, and as long as the product is sold. */
const checked = `
  select products.id, page_key, shops.name as retailer, price::float8, to_json(checked.at)#>>'{}' as checked_at,
    coalesce(sold_until is null and checked.at > now() - interval '48 hours', false) as is_fresh
  from products
  join shops on shops.id = shop_id
  cross join lateral (
    select coalesce(sold_until, (select max(read_at) from feed_reads where feed = 'products' and whole)) as at
  ) checked`

/** By the key of a page. Where sizes share a page, the cheapest that is sold counts. */
export async function checkedPrices(query: Query, pageKeys: string[]) {
  const prices = await query<CheckedPrice>(
    `${checked} where page_key = any ($1) order by sold_until is null, price desc, id desc`,
    [[...new Set(pageKeys)]],
  )
  return new Map(prices.map((price) => [price.page_key, price]))
}

/** The earlier price of a product, its lowest, and whether it is known for 30 days. */
export async function priceHistory(query: Query, id: number) {
  const [history] = await query<{ previous: number | null; lowest: number; is_long: boolean }>(
    `select (array_agg(price::float8 order by since desc))[2] as previous, min(price)::float8 as lowest,
       min(since) <= now() - interval '30 days' as is_long
     from product_prices where product_id = $1`,
    [id],
  )
  return history
}
