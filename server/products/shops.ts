import type { Trade } from '~/app/discovery/kinds-of-gift/thing-of'
import { has, mark } from '~/app/discovery/products/product-words'
import { wordList } from '~/app/discovery/words/word-list'
import type { Database, Query } from '../database/database'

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

export async function tradesOfShops(database: Database) {
  const shops = await database.asServer((query) =>
    query<{ id: string; trade: Trade }>('select id::text, trade from shops where trade is not null'),
  )
  return new Map(shops.map(({ id, trade }) => [id, trade]))
}

/** How much of a shop speaks for the rest, but never a single product. The first that holds counts. */
const ENOUGH: [Trade, number][] = [
  ['rude', 0.25],
  ['pets', 0.33],
  ['books', 0.5],
  ['adults', 0.3],
  ['children', 0.5],
]

/** "Oak & Purr" may sell cheese boards: such a name only adds to what is sold there. */
const soundsLikePets = wordList(
  'pet(s), paw(s), woof, whisker(s), hound(s), pooch(es), kennel(s), fur, wag(s), waggy, waggle, purr(s), meow',
)

const countOf = (trade: Trade) => `count(*) filter (where words @@ $$${has(mark.trade(trade))}$$::tsquery)`

/** Finds out what each shop sells besides, by what its products say of themselves. Answers whether anything is new. */
export async function learnTrades(database: Database) {
  const shops = await database.asServer((query) =>
    query<{ id: string; name: string }>('select id, name from shops'),
  )
  let isNew = false
  for (const { id, name } of shops) {
    const shares = ENOUGH.map(([trade, share]) => {
      if (trade === 'pets' && soundsLikePets.test(name))
        return `when ${countOf(trade)} >= greatest(2, ${share / 2} * count(*)) then '${trade}'`
      // Whoever sells as much for children is no shop for adults.
      const isMore = `and ${countOf(trade)} > ${countOf('children')}`
      return `when ${countOf(trade)} >= greatest(2, ${share} * count(*))
        ${['children', 'books'].includes(trade) ? '' : isMore} then '${trade}'`
    })
    const changed = await database.asServer((query) =>
      query(
        `update shops set trade = sold.trade
         from (select case ${shares.join(' ')} end as trade
           from products where shop_id = $1 and rank is not null) sold
         where id = $1 and shops.trade is distinct from sold.trade returning id`,
        [id],
      ),
    )
    isNew ||= changed.length > 0
  }
  return isNew
}
