import type { Query } from '~/server/database/database'
import { firstProducts } from '~/server/products/first-products'
import { linkTo, type ProductRow, pricesBeforeDrop, productColumns } from '~/server/products/product-row'
import { service } from '~/server/service'
import { searchTokens, singularise } from '../words/search-tokens'
import { wordList } from '../words/word-list'
import { type Asked, askedFor, type Way, waysToFind, wayToMore } from './asked-for'
import { mergeRoundRobin } from './merge-round-robin'
import { has, hasTyped, mark } from './product-words'
import type { RecommendationPage, RecommendationRequest } from './recommendation-page'
import type { RecommendationProduct } from './recommendation-product'
import { isAccessoryMismatch, productRelevance } from './relevance'

const PAGE_SIZE = 20
/** Among which the best are looked for. */
const CANDIDATES = 200
/** Fewer than these, and what fits less well is shown too. */
const FEW = 4

export async function recommendedProducts(request: RecommendationRequest): Promise<RecommendationPage> {
  const { database } = await service()
  return database.asServer(async (query) => {
    const asked = askedFor(request.query)
    const products = inOrder(await candidates(query, asked, request), asked)
    if (products.length === 0 && !(await holdsProducts(query))) {
      const message = 'No shop has added its products here yet.'
      return { ok: true, products: [], hasMore: false, message }
    }
    const end = request.offset + PAGE_SIZE
    const page = products.slice(request.offset, end)
    const before = await pricesBeforeDrop(query, page)
    return {
      ok: true,
      products: page.map((row) => withSaving(row.product, before.get(row.id))),
      hasMore: products.length > end,
      message: hintFor(request),
    }
  })
}

const holdsProducts = async (query: Query) =>
  (await query('select from products where rank is not null limit 1')).length > 0

const experiences = wordList(`
  experience(s), spa·day(s), day(s)·out, afternoon·tea(s), workshop(s), [short|city]·break(s), theatre·ticket(s)
  [driving|flying] lesson(s), [pottery|cookery|cooking|baking|art|craft] class(es)
`)

const hintFor = ({ query, allowExperiences }: RecommendationRequest) =>
  !allowExperiences && experiences.test(query)
    ? 'To see days out and classes as well, choose “An experience” under “What kind of gift?”.'
    : undefined

/** One list for each way to find something, until there is enough. */
async function candidates(query: Query, asked: Asked, request: RecommendationRequest) {
  const lists: ProductRow[][] = []
  const found = () => new Set(lists.flat().map(({ id }) => id)).size
  for (const way of waysToFind(asked)) {
    if (found() < (way.isLast ? FEW : CANDIDATES)) lists.push(await some(query, way, request))
  }
  const more = wayToMore(asked)
  if (more && found() > 0 && found() < PAGE_SIZE) lists.push(await some(query, more, request))
  // Nothing has all of the words. The rarest tells the most, or the last: a teapot, not what it is made of.
  if (found() > 0) return lists
  for (const noun of asked.nouns.toReversed()) {
    lists.push(await some(query, { typed: [hasTyped(noun)], marks: [] }, request))
  }
  return lists
    .filter(({ length }) => length > 0)
    .sort((a, b) => a.length - b.length)
    .slice(0, 1)
}

function some(query: Query, { typed, marks }: Way, request: RecommendationRequest) {
  const { budgetMin, budgetMax, allowExperiences } = request
  return firstProducts<ProductRow>(query, {
    columns: productColumns,
    words: [...typed, ...marks, ...(allowExperiences ? [] : [`!${has(mark.category('experiences'))}`])],
    price: ['price between $1 and $2'],
    values: [budgetMin ?? 0, budgetMax ?? 1_000_000],
    limit: CANDIDATES,
  })
}

/** In one order for all pages, each product page and each title once. */
function inOrder(lists: ProductRow[][], asked: Asked) {
  const isVague = asked.telling.length === 0
  const words = isVague ? '' : asked.words.join(' ')
  const sorted = lists.map((rows) =>
    rows
      .flatMap((row) => {
        const product = asProduct(row, words)
        return product && !isAccessoryMismatch(row.title, words) ? [{ ...row, product }] : []
      })
      .sort((a, b) => b.product.score - a.product.score || b.rank - a.rank || a.id - b.id),
  )
  const seen = new Set<string>()
  // Who names no thing wants to see many kinds of them.
  return (isVague ? mixed(sorted) : sorted.flat()).filter(({ page, title }) => {
    const names = [page, title.toLowerCase()]
    const isNew = !names.some((name) => seen.has(name))
    for (const name of names) seen.add(name)
    return isNew
  })
}

function mixed<Row extends { product: RecommendationProduct }>(lists: Row[][]) {
  const rows = new Map(lists.flat().map((row) => [row.product, row]))
  return mergeRoundRobin(lists.map((list) => list.map(({ product }) => product))).flatMap(
    (product) => rows.get(product) ?? [],
  )
}

function asProduct(row: ProductRow, asked: string): RecommendationProduct | null {
  const url = linkTo(row)
  if (!url) return null
  // The family's words. A category's would hide necklaces from people who dislike watches.
  const tokens = searchTokens(row.family.replaceAll('_', ' '))
  const { title, brand, retailer, price, image } = row
  const named = new Set(searchTokens(title).map(singularise))
  // "Candles" found a candle, and the page says why.
  tokens.push(...searchTokens(asked).filter((word) => named.has(singularise(word))))
  return {
    title,
    brand,
    retailer,
    price,
    currency: 'GBP',
    image,
    url,
    destinationUrl: row.page,
    isAffiliate: true,
    advertiserId: row.shop_id,
    advertiserName: retailer,
    approvalRate: null,
    epc: null,
    source: 'verified-catalog',
    productId: row.code,
    searchTokens: tokens,
    score: productRelevance({ title, brand, searchTokens: tokens }, asked),
  }
}

function withSaving(product: RecommendationProduct, before: number | undefined): RecommendationProduct {
  if (!before) return product
  const saved = before - product.price
  return {
    ...product,
    historicalSaving: {
      percentBelowPrevious: (100 * saved) / before,
      previousObservedPrice: before,
      savedComparedWithPrevious: saved,
    },
  }
}
