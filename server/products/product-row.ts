import { affiliateLink } from '~/app/discovery/shops/affiliate-link'
import type { Query } from '~/server/database/database'

/** A product as the server knows it; money in pounds. */
export interface ProductRow {
  id: number
  shop_id: string
  retailer: string
  code: string
  title: string
  brand: string | null
  image: string
  page: string
  price: number
  category: string
  family: string
  rank: number
}

/** To be read from `products join shops on shops.id = shop_id`. */
export const productColumns = `
  products.id, shop_id::text, shops.name as retailer, code, title, brand, image, page, price::float8, category, family,
  rank`

/** The click link to a product. Products without one are never shown. */
export const linkTo = ({ shop_id, page }: Pick<ProductRow, 'shop_id' | 'page'>) =>
  affiliateLink(shop_id, page)

/** What these products cost before, where they have become cheaper by one per cent or more. */
export async function pricesBeforeDrop(query: Query, products: Pick<ProductRow, 'id' | 'price'>[]) {
  const before = await query<{ id: number; price: number }>(
    `select id, before.price::float8 as price
     from unnest($1::int[], $2::numeric[]) now (id, price)
     join lateral (
       select price from product_prices where product_id = id order by since desc offset 1 limit 1) before on true
     where now.price <= before.price * 0.99`,
    [products.map(({ id }) => id), products.map(({ price }) => price)],
  )
  return new Map(before.map(({ id, price }) => [id, price]))
}
