import { createHash } from 'node:crypto'
import { addressIn } from '~/app/core/navigation/web-address'
import type { Trade } from '~/app/discovery/kinds-of-gift/thing-of'
import { type ProductPlace, sortProduct } from '~/app/discovery/products/sort-product'
import { cleanText } from '~/app/discovery/words/search-tokens'
import { normaliseDuplicateUrl } from '~/app/planning/duplicates/comparable-text'
import { isExcludedRetailer } from '~/app/planning/gifts/excluded-retailer'
import type { Database, Query } from '../database/database'
import { type FeedResult, readFeeds } from './read-feeds'
import type { Row } from './read-rows'
import { learnTrades, nameShops, tradesOfShops } from './shops'
import { SORTING_RULES } from './sorting-rules.gen'

/**
 * Brings the catalogue up to what these feeds hold together. It may be done while people use the server, and by two at
 * once: each hundred products are a short transaction of their own.
 */
export const importProducts = (database: Database, sources: string[], moment = new Date()) =>
  readFeeds(database, { feed: 'products', sources, moment }, async (rows, health): Promise<FeedResult> => {
    let read = await saveAll(database, rows, health, moment)
    // Rarely, and for each new shop of adults or pets: what is unclear there has to be sorted anew.
    if (await learnTrades(database)) read = await saveAll(database, rows, health, moment)
    const { seen, isSample } = read
    // Last, as new shops are shown right after: a catalogue is never empty in between.
    const gone = health.isCut ? null : await retireOthers(database, seen, { isSample, moment })
    await countGifts(database)
    return { read: seen.size, broken: health.broken, gone: gone ?? 0, whole: gone !== null }
  })

async function saveAll(
  database: Database,
  rows: AsyncIterable<Row[]>,
  health: { broken: number },
  moment: Date,
) {
  const seen = new Set<number>()
  const names = new Map<string, string>()
  const trades = await tradesOfShops(database)
  let waiting: FeedProduct[] = []
  let isSample = true
  const save = async () => {
    const products = waiting
    waiting = []
    for (const id of await saveProducts(database, products, names, moment)) seen.add(id)
  }
  for await (const some of rows) {
    for (const row of some) {
      const product = productIn(row)
      if (product) waiting.push({ ...product, trade: trades.get(product.shop_id) ?? null })
      else health.broken++
      if (product) isSample &&= madeUp.test(product.page)
      if (waiting.length === BATCH) await save()
    }
  }
  await save()
  return { seen, isSample }
}

const BATCH = 100

interface FeedProduct {
  shop_id: string
  retailer: string
  code: string
  title: string
  brand: string | null
  category: string
  ages: string
  price: string
  image: string
  page: string
  bestseller: number | null
  trade: Trade | null
}

/** Null for a row that is no product. */
function productIn(row: Row): Omit<FeedProduct, 'trade'> | null {
  const product = {
    shop_id: row.advertiser_id?.trim() ?? '',
    retailer: cleanText(row.advertiser_name, 160),
    code: row.product_id?.trim() ?? '',
    title: cleanText(row.title, 300),
    brand: cleanText(row.brand, 160) || null,
    category: cleanText(row.category, 300),
    ages: agesIn(row),
    price: row.price?.trim() ?? '',
    image: isPicture(row.image ?? '') ? (row.image ?? '') : '',
    page: row.product_url?.trim() ?? '',
    bestseller: /^([1-9]\d?|100)$/.test(row.bestseller ?? '') ? Number(row.bestseller) : null,
  }
  const { shop_id, retailer, code, title, price, page } = product
  const isSound =
    /^[1-9]\d{0,9}$/.test(shop_id) &&
    retailer &&
    code &&
    code.length <= 200 &&
    title &&
    /^\d{1,6}(\.\d{1,2})?$/.test(price) &&
    Number(price) > 0 &&
    isPage(page)
  return isSound ? product : null
}

/** The columns in which shops say for whom a product is, as they would say it in a title. */
const AGE_COLUMNS: Record<string, string> = {
  age_group: '',
  suitable_for: '',
  age_range: 'age',
  recommended_age: 'age',
  min_age: 'age',
  minimum_age: 'age',
  age_rating: 'rated',
  certificate: 'rated',
  bbfc: 'rated',
  pegi: 'rated',
  pegi_rating: 'rated',
}

function agesIn(row: Row) {
  const said = Object.entries(AGE_COLUMNS).flatMap(([column, word]) => {
    const value = row[column]?.trim()
    // "8" is from when on.
    return value
      ? `${word} ${word === 'age' ? value.replace(/^\d+(?: months?)?$/i, '$&+') : value}`.trim()
      : []
  })
  const isForAdults = /^(?:yes|true|1)$/i.test(row.adult?.trim() ?? '')
  return cleanText([...said, ...(isForAdults ? ['adults only'] : [])].join(', '), 100)
}

const isPage = (page: string) =>
  /^https?:\/\/[^\s"<>]+$/.test(page) && page.length <= 3_000 && !!addressIn(page)
const isPicture = (image: string) => isPage(image) || /^\/sample-shops\/[\w-]+\.svg$/.test(image)

// Products whose shop changed nothing are sorted anew too, once the rules have changed.
const fingerprintOf = (product: FeedProduct) =>
  createHash('sha1')
    .update(JSON.stringify([SORTING_RULES, product]))
    .digest()
    .readBigInt64LE()
    .toString()

/** Answers the ids of all that are sold. What didn't change isn't written. */
async function saveProducts(
  database: Database,
  given: FeedProduct[],
  names: Map<string, string>,
  moment: Date,
) {
  const wanted = given.filter(
    ({ shop_id, retailer, page }) =>
      !isExcludedRetailer({ advertiserId: shop_id, retailer, merchantUrl: page }),
  )
  // The last one counts where a feed names a product twice.
  const products = [
    ...new Map(wanted.map((product) => [`${product.shop_id} ${product.code}`, product])).values(),
  ]
    .map((product) => ({ ...product, fingerprint: fingerprintOf(product) }))
    // Two imports at once then wait for each other in the same order.
    .sort((a, b) => Number(a.shop_id) - Number(b.shop_id) || (a.code < b.code ? -1 : 1))
  if (products.length === 0) return []
  const known = await database.asServer(async (query) => {
    await nameShops(query, products, names)
    return query<{ id: number; place: string }>(
      `select id, place from unnest($1::bigint[], $2::text[], $3::bigint[]) with ordinality
         feed (shop_id, code, fingerprint, place)
       join products using (shop_id, code, fingerprint)`,
      [
        products.map(({ shop_id }) => shop_id),
        products.map(({ code }) => code),
        products.map(({ fingerprint }) => fingerprint),
      ],
    )
  })
  const unchanged = new Set(known.map(({ place }) => Number(place) - 1))
  const changed = products.filter((_, place) => !unchanged.has(place))
  const sorted = changed.map((product) => ({
    ...product,
    page_key: normaliseDuplicateUrl(product.page),
    ...placeOf(product),
  }))
  const saved = sorted.length > 0 ? await database.asServer((query) => write(query, sorted, moment)) : []
  return [...known, ...saved].map(({ id }) => id)
}

function placeOf(product: FeedProduct): Partial<ProductPlace> {
  return sortProduct({ ...product, hasImage: product.image !== '' }) ?? {}
}

const write = (query: Query, products: object[], moment: Date) =>
  query<{ id: number }>(
    `with feed as (
       select * from json_to_recordset($1) feed (
         shop_id bigint, code text, fingerprint bigint, title text, brand text, image text, page text, page_key text,
         price numeric, category text, family text, words text[], rank integer)
     ), before as (
       select products.id, products.price from products join feed using (shop_id, code)
     ), saved as (
       insert into products (
         shop_id, code, fingerprint, title, brand, image, page, page_key, price, category, family, words, rank)
       select shop_id, code, fingerprint, title, brand, image, page, page_key, price, feed.category, family,
         array_to_tsvector(words), rank
       from feed
       on conflict (shop_id, code) do update set
         (sold_until, fingerprint, title, brand, image, page, page_key, price, category, family, words, rank) = (
           null, excluded.fingerprint, excluded.title, excluded.brand, excluded.image, excluded.page,
           excluded.page_key, excluded.price, excluded.category, excluded.family, excluded.words, excluded.rank)
       returning id, price
     ), noted as (
       insert into product_prices
       select id, $2, saved.price from saved left join before using (id) where before.price is distinct from saved.price
       on conflict do nothing
     )
     select id from saved`,
    [JSON.stringify(products), moment.toISOString()],
  )

/**
 * What a whole feed no longer holds is no longer sold, and was last seen by the read before. Null, and nothing is
 * retired, where half of all products would be gone at once: that is a mistake.
 */
async function retireOthers(
  database: Database,
  seen: Set<number>,
  { isSample, moment }: { isSample: boolean; moment: Date },
) {
  const [shop] = await database.asServer((query) =>
    query<{ sold: number }>(
      'select count(*)::int as sold from products where sold_until is null and ($1 or page !~ $2)',
      [isSample, madeUp.source],
    ),
  )
  if (seen.size * 2 < (shop?.sold ?? 0)) return null
  let gone = 0
  for (let after = 0; ; ) {
    const some = await database.asServer(async (query) => {
      const page = await query<{ id: number }>(
        'select id from products where id > $1 and sold_until is null order by id limit 2000',
        [after],
      )
      const missing = page.filter(({ id }) => !seen.has(id)).map(({ id }) => id)
      if (missing.length > 0) {
        await query(
          `update products set fingerprint = null, words = null, rank = null, sold_until = coalesce(
             (select max(read_at) from feed_reads where feed = 'products' and whole and read_at < $2), $2)
           where id = any ($1)`,
          [missing, moment.toISOString()],
        )
      }
      gone += missing.length
      return page
    })
    const last = some.at(-1)
    if (!last) return gone
    after = last.id
  }
}

/** The first real feed replaces the made-up shops, however few products it holds. */
export const madeUp = /^https:[/][/][^/]+[.]example[/]/

/** Told with the shops: counting when somebody asks would take too long. */
async function countGifts(database: Database) {
  const shops = await database.asServer((query) => query<{ id: string }>('select id from shops'))
  for (const { id } of shops) {
    await database.asServer((query) =>
      query(
        `update shops set gifts = sold.gifts, families = sold.families
         from (
           select count(*) as gifts, coalesce(array_agg(distinct family), '{}') as families
           from products where shop_id = $1 and rank is not null) sold
         where id = $1 and (shops.gifts, shops.families) is distinct from (sold.gifts, sold.families)`,
        [id],
      ),
    )
  }
  // Searches are planned by what is there now, and its words are looked up in their index alone.
  await database.asServer((query) =>
    query.script(`
      analyze products, product_prices, shops;
      select gin_clean_pending_list('products_words_idx')`),
  )
}
