import type { Query } from '../database/database'

interface NamedShop {
  shop_id: string
  retailer: string
}

/** Keeps the names of shops as feeds tell them. `known` spares asking again for each product. */
export async function nameShops(query: Query, named: NamedShop[], known = new Map<string, string>()) {
  for (const { shop_id, retailer } of named) {
    if (known.get(shop_id) === retailer) continue
    known.set(shop_id, retailer)
    await query(
      `insert into shops (id, name) values ($1, $2)
       on conflict (id) do update set name = excluded.name where shops.name <> excluded.name`,
      [shop_id, retailer],
    )
  }
}
