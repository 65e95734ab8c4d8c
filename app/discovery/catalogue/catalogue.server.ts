/*
 * Finds products for a search with its filters and turns the rows into gifts. For a page, found
 * decides which words to look for, matches adds filters, price and order, and firstOfEachTitle
 * folds rows that share a title. asGifts then adds link, label and reason, for pages and for the
 * feed of all shops alike. The cursor counts database rows rather than gifts shown, so paging
 * relies on the same request giving the same order again.
 */
import type { Query } from '~/server/database/database'
import { firstProducts } from '~/server/products/first-products'
import { linkTo, type ProductRow, pricesBeforeDrop, productColumns } from '~/server/products/product-row'
import { untilNextFeed } from '~/server/products/until-next-feed'
import { sameForAll } from '~/server/same-for-all'
import { service } from '~/server/service'
import type { GiftFamily } from '../categories/gift-family'
import { CATEGORY_LABELS, hasSubcategories } from '../categories/subcategories'
import { wordsOf } from '../kinds-of-gift/names'
import { typedDislikes } from '../people/typed-dislikes'
import { askedAsMeant, isKnown } from '../products/as-meant.server'
import { type Asked, askedFor } from '../products/asked-for'
import { eitherOf, has, hasTyped, mark } from '../products/product-words'
import { suitedTo, without } from '../products/ways-to-find'
import { waysWorthTrying } from '../products/ways-worth-trying.server'
import type {
  CatalogueBrowseRequest,
  CatalogueGift,
  CatalogueGiftFeed,
  CataloguePage,
  CatalogueShopOption,
  PriceBand,
} from './catalogue-gift'

const PAGE_SIZE = 24
/** Colours and sizes of one thing share a title, and a page shows each title once. Mostly, a few more are enough. */
const READ_FIRST = 48
/**
 * The limit of the second and last try. A page that is still short then stays short, and
 * coverageLimited says so if more rows follow.
 */
const MOST_READ = 240

/** What is asked for, and how much of it is read at once. */
type Reading = CatalogueBrowseRequest & { avoids: string; most: number }

/** One page of what matches, each title of a shop once. */
export async function pageOfCatalogue(browsed: CatalogueBrowseRequest): Promise<CataloguePage> {
  const { database } = await service()
  // The rest is searched for, while avoids travels along in the request and becomes conditions
  // that exclude.
  const { rest: search, avoids } = typedDislikes(browsed.search)
  const request = { ...browsed, search, avoids }
  return database.asServer(async (query) => {
    const first = await pageWithin(query, { ...request, most: READ_FIRST })
    // Done when the page is full or nothing is left to read. 48 rows with 30 titles fill it; 48
    // rows with 10 titles and more behind them are read again from the same cursor, up to 240.
    const isWhole = first.shown.length === PAGE_SIZE || !first.hasMore
    const { shown, read, hasMore } = isWhole
      ? first
      : await pageWithin(query, { ...request, most: MOST_READ })
    // Moves on by rows: if 24 titles took 31 rows from cursor 0, the next page begins at 31.
    // Adding 24 would read seven rows twice.
    const nextCursor = hasMore ? request.cursor + read : null
    return {
      gifts: await asGifts(query, shown),
      nextCursor,
      coverageLimited: nextCursor !== null && shown.length < PAGE_SIZE,
    }
  })
}

async function pageWithin(query: Query, request: Reading) {
  const rows = await found(query, request)
  const page = firstOfEachTitle(rows.slice(0, request.most))
  // One row more than request.most is asked for and never shown; it only tells that something
  // follows. With 49 rows for 48, read is at most 48, so hasMore is true.
  return { ...page, hasMore: page.read < rows.length }
}

/** What fits a search best: where nothing has all its words, what they mean. */
async function found(query: Query, request: Reading): Promise<Row[]> {
  const search = request.search.trim()
  const { childAge, mayBeChild, animal } = request
  const about = { ages: childAge == null ? null : [childAge], mayBeChild, animal }
  // With nothing typed, the filters decide, along with what is known of the receiver.
  if (!search) return matches(query, request, askedFor('', about))
  // Digits or signs alone find nothing, rather than everything.
  if (!/[a-z]/i.test(search)) return []
  const asked = await askedAsMeant(query, search, about)
  const words = wordsOf(search)
  const last = words.at(-1) ?? ''
  // The first way that finds anything gives the whole answer, so the results of two ways are never
  // mixed.
  for (const way of await waysWorthTrying(query, asked, without(request.avoids))) {
    const rows = await matches(query, request, asked, way.conditions)
    if (rows.length > 0) return rows
  }
  const inShop = request.shopId === 'all' && (await namedShop(query, words))
  // Searches again within the shop for the words that are left. The shop is set by then, so this
  // happens once at most. If its name was all that was typed, the search is empty and its products
  // are listed.
  if (inShop) return found(query, { ...request, ...inShop, childAge: childIn(asked) })
  // Whoever is still typing, or knows only the beginning, gets what begins like it.
  if (last.length < 3 || (await isKnown(query, hasTyped(last)))) return []
  // The ":*" matches beginnings: "wooden trai" asks for wooden and for any word that starts with
  // trai.
  return matches(query, request, asked, [
    ...words.slice(0, -1).map(hasTyped),
    `${has(last)}:*`,
    ...suitedTo(asked),
  ])
}

/** A shop may be called after children: "Kids' Corner gin". */
const childIn = ({ years: [age = 18] = [] }: Asked) => (age < 18 ? age : null)

/** The shop that a search names, by the first word of its name at least, and what is looked for there. */
async function namedShop(query: Query, words: string[]) {
  const shops = await query<{ id: string; name: string }>(
    'select id::text, name from shops where gifts > 0 order by gifts desc, id',
  )
  // The shop that leaves the fewest words wins: of "toy barn puzzle", Toy Barn leaves one and Toy
  // World two. Sorting keeps the order of equals, so between those the shop with more gifts wins.
  const [named] = shops
    .map(({ id, name }) => ({ id, name: wordsOf(name) }))
    .filter(({ name: [first] }) => first && words.includes(first))
    .map(({ id, name }) => ({ shopId: id, rest: words.filter((word) => !name.includes(word)) }))
    .sort((a, b) => a.rest.length - b.rest.length)
  return named && { shopId: named.shopId, search: named.rest.join(' ') }
}

type Row = ProductRow & { is_bestseller: boolean }

/**
 * The dollar quotes let the mark stand in the SQL without escaping.
 */
const columns = `${productColumns}, words @@ $$${has(mark.bestseller)}$$::tsquery as is_bestseller`

async function matches(query: Query, request: Reading, asked: Asked, conditions = suitedTo(asked)) {
  const { shopId, priceBand, giftSort, cursor } = request
  const wanted = {
    columns,
    words: [...conditions, ...marksOf(request), ...without(request.avoids)],
    price: priceLimits[priceBand].map((limit) => `price ${limit}`),
    where: [] as string[],
    values: [] as unknown[],
  }
  // A price that was picked counts before one that is typed.
  if (priceBand === 'all') {
    // push returns the new length, which is the number of the placeholder: the first value is $1,
    // the next $2. Naming and pushing in one expression keeps the two in step.
    if (asked.min) wanted.price.push(`price >= $${wanted.values.push(asked.min)}`)
    if (asked.max) wanted.price.push(`price <= $${wanted.values.push(asked.max)}`)
  }
  if (shopId !== 'all') wanted.where.push(`shop_id = $${wanted.values.push(shopId)}`)
  const limit = request.most + 1
  const saved = giftSort === 'saved' ? await mostSaved(query) : []
  if (saved.length === 0) {
    return firstProducts<Row>(query, { ...wanted, order: orders[giftSort], limit, offset: cursor })
  }
  // Those that people saved, and then the others.
  const ids = `$${wanted.values.push(saved)}::int[]`
  // Read without an offset on each page, because the number of saved matches is needed to place
  // the others.
  const first = await firstProducts<Row>(query, {
    ...wanted,
    where: [...wanted.where, `products.id = any (${ids})`],
    limit: saved.length,
  })
  // The saved ones stand in front, so they are taken off the offset. With 10 of them, cursor 30
  // begins the others at 20, and cursor 4 takes six saved ones and then the others from 0.
  const others = await firstProducts<Row>(query, {
    ...wanted,
    where: [...wanted.where, `products.id <> all (${ids})`],
    limit,
    offset: Math.max(0, cursor - first.length),
  })
  // Puts them in the order of saved, which begins with what most people kept.
  first.sort((a, b) => saved.indexOf(a.id) - saved.indexOf(b.id))
  return [...first.slice(cursor), ...others].slice(0, limit)
}

/**
 * 'saved' is looked up here only while mostSaved has nothing to offer.
 */
const orders = {
  recommended: 'best',
  saved: 'best',
  discount: 'best',
  popular: 'best',
  'price-low': 'cheapest',
  'price-high': 'dearest',
} as const

/**
 * Neighbours share a bound: 25 is in both '10-25' and '25-50'. But 10 isn't in 'under-10', nor 100
 * in 'over-100'.
 */
const priceLimits: Record<PriceBand, string[]> = {
  all: [],
  'under-10': ['< 10'],
  '10-25': ['>= 10', '<= 25'],
  '25-50': ['>= 25', '<= 50'],
  '50-100': ['>= 50', '<= 100'],
  'over-100': ['> 100'],
}

/**
 * One condition for each filter that is set; 'all' adds none. The "!" excludes festive products
 * from birthdays.
 */
function marksOf({ filter, subcategory, platform, category, bundlesOnly, occasion }: CatalogueBrowseRequest) {
  const marks: string[] = []
  if (filter === 'him' || filter === 'her') marks.push(has(mark.audience(filter)))
  else if (filter !== 'all') marks.push(has(mark.category(filter)))
  if (subcategory !== 'all') marks.push(has(mark.subcategory(filter, subcategory)))
  if (platform !== 'all') marks.push(has(mark.platform(platform)))
  if (category !== 'all') marks.push(hasLabel(category))
  if (bundlesOnly) marks.push(has(mark.bundle))
  if (occasion === 'birthday') marks.push(`!${has(mark.festive)}`)
  return marks
}

function hasLabel(label: string) {
  if (label === 'Arts & Crafts') {
    return eitherOf([
      has(mark.subcategory('hobbies', 'crafts')),
      has(mark.subcategory('toys', 'arts-crafts')),
    ])
  }
  // Undoes what asGifts does: it sends a category without a label as it is, so a label that isn't
  // found is taken for the id itself.
  const [id = label] = Object.entries(CATEGORY_LABELS).find(([, known]) => known === label) ?? []
  return has(mark.category(id))
}

function firstOfEachTitle(rows: Row[]) {
  const shown = new Map<string, Row>()
  let read = 0
  for (const row of rows) {
    const title = `${row.shop_id} ${row.title.toLocaleLowerCase('en-GB').trim()}`
    if (!shown.has(title)) {
      // The row of the 25th title isn't counted, so the next page begins with it. Repeats of
      // titles already shown are counted, and so passed over.
      if (shown.size === PAGE_SIZE) break
      shown.set(title, row)
    }
    read++
  }
  return { shown: [...shown.values()], read }
}

// In a family's own server, fewer would tell what the others saved.
const ENOUGH_PEOPLE = 5

/**
 * The condition goes into the SQL as it stands, so it must be fixed text beginning with "and";
 * values belong in parameters.
 */
const savedByEnough = (condition = '') => `
  select source_key from saved_favourites where kind = 'gift' ${condition}
  group by source_key having count(*) >= ${ENOUGH_PEOPLE}`

const counted = sameForAll<number[]>(60_000)

/** Counting everybody's favourites takes long. */
const mostSaved = (query: Query) =>
  counted(async () => {
    const saved = await query<{ source_key: string }>(
      `${savedByEnough()} order by count(*) desc, source_key limit 1000`,
    )
    // These ids are compared as int[], which ends at 2,147,483,647. Ten digits can go beyond that,
    // and one such id would make the whole query fail.
    return saved.map(({ source_key }) => idIn(source_key)).filter((id) => id > 0 && id < 2 ** 31)
  })

/**
 * "12:345" gives 345; any other shape gives 0, which mostSaved drops.
 */
const idIn = (sourceKey: string) => Number(/^\d+:(\d{1,10})$/.exec(sourceKey)?.[1] ?? 0)

async function asGifts(query: Query, rows: Row[]): Promise<CatalogueGift[]> {
  if (rows.length === 0) return []
  const before = await pricesBeforeDrop(query, rows)
  const saved = await query<{ source_key: string }>(savedByEnough('and source_key = any ($1)'), [
    rows.map(({ shop_id, id }) => `${shop_id}:${id}`),
  ])
  const savedIds = new Set(saved.map(({ source_key }) => idIn(source_key)))
  return rows.flatMap((row): CatalogueGift[] => {
    // A row without a link is left out after the cursor was worked out, so a page may hold fewer
    // gifts than titles, yet paging goes on correctly.
    const url = linkTo(row)
    if (!url) return []
    return [
      {
        id: String(row.id),
        advertiserId: row.shop_id,
        url,
        title: row.title,
        image: row.image,
        retailer: row.retailer,
        category: hasSubcategories(row.category) ? CATEGORY_LABELS[row.category] : row.category,
        price: row.price,
        family: row.family as GiftFamily,
        productId: row.code,
        ...reasonFor(row, before.get(row.id), savedIds.has(row.id)),
      },
    ]
  })
}

/**
 * The first reason that applies wins: a price drop, then a bestseller, then saved by others.
 */
function reasonFor(
  { price, family, is_bestseller }: Row,
  before: number | undefined,
  isSaved: boolean,
): Pick<CatalogueGift, 'rankReason' | 'verifiedPriceDropPercent'> {
  // Passes over a former price of 0 as well, which can't be divided by. From 40 to 30 it is 100 *
  // 10 / 40, so 25.
  if (before) {
    const verifiedPriceDropPercent = Math.round((100 * (before - price)) / before)
    return { rankReason: 'Verified price drop', verifiedPriceDropPercent }
  }
  if (is_bestseller) return { rankReason: family === 'book' ? 'Book chart pick' : 'Retailer bestseller' }
  return { rankReason: isSaved ? 'Saved by shoppers' : 'Gift idea' }
}

export async function catalogueShops() {
  const { database } = await service()
  return database.asServer((query) =>
    query<CatalogueShopOption>(
      'select id::text, name, gifts, families from shops where gifts > 0 order by name, id',
    ),
  )
}

/** All of them would be too much for one answer, and how many each shop has is told with the shops. */
export const giftsOfAllShops = untilNextFeed(async (): Promise<CatalogueGiftFeed> => {
  const { database } = await service()
  return database.asServer(async (query) => {
    // The lateral join runs the inner query for each shop, so every shop has its own 20 places and
    // a large one can't crowd out the others. Products without a rank stay out.
    const rows = await query<Row>(
      `select best.* from shops cross join lateral (
         select ${columns} from products where shop_id = shops.id and rank is not null and words @@ $$!${has(mark.rude)}$$::tsquery
         order by rank desc, id limit 20) best`,
    )
    return { gifts: await asGifts(query, rows) }
  })
}, 3_600_000)
