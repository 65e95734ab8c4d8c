import type { Query } from '../database/database'

interface Wanted {
  /** To be read from `products` and `shops`. */
  columns: string
  /** What words and marks the products have or, with an exclamation mark, don't have. */
  words: string[]
  /** What they may cost, in SQL. */
  price?: string[]
  /** Further conditions, in SQL. */
  where?: string[]
  order?: keyof typeof ORDERS
  limit: number
  offset?: number
  values?: unknown[]
}

const ORDERS = {
  best: ['products.rank', 'desc, products.id'],
  cheapest: ['products.price', ', products.id'],
  dearest: ['products.price', 'desc, products.id desc'],
} as const

/** Enough to tell what is common. */
const FIRST = 1_500
const COMMON = 25
const MOST = 8_000

/**
 * The first gifts of the catalogue that meet conditions. What many do is soon found by going through all gifts in their
 * order, what few do isn't. Postgres can't tell which it is where conditions exclude each other, so the first gifts
 * are looked at to see.
 */
export async function firstProducts<Row>(query: Query, wanted: Wanted) {
  const { columns, words, price = [], where = [], order = 'best', limit, offset = 0, values = [] } = wanted
  const given = [...values]
  // What a new shop sells is known once it has been read and counted.
  const conditions = ['rank is not null', 'gifts > 0', ...price, ...where]
  if (words.length > 0) conditions.push(`words @@ $${given.push(words.join('&'))}::tsquery`)
  const [by, then] = ORDERS[order]
  const find = (products: string, sorted: string) =>
    query<Row>(
      `select ${columns} from ${products} join shops on shops.id = shop_id where ${conditions.join(' and ')}
       order by ${sorted} ${then} limit ${limit} offset ${offset}`,
      given,
    )
  // Whoever turns the page has seen many.
  if (offset > 0) return find('products', by)
  const among = ['rank is not null', ...price].join(' and ')
  const amongFirst = (most: number) =>
    find(`(select * from products where ${among} order by ${by} ${then} limit ${most}) products`, by)
  const found = await amongFirst(FIRST)
  if (found.length === limit) return found
  // Of many conditions, Postgres expects too little and would sort all that meets them.
  const enough = Math.ceil((2 * FIRST * limit) / found.length)
  if (found.length >= COMMON && enough <= MOST) {
    const more = await amongFirst(enough)
    if (more.length === limit) return more
  }
  // A sum has no index to go through.
  return find('products', found.length < COMMON ? `${by} + 0` : by)
}
