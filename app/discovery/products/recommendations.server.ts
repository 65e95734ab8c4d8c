import type { Query } from '~/server/database/database'
import { linkTo, type ProductRow, pricesBeforeDrop, productColumns } from '~/server/products/product-row'
import { service } from '~/server/service'
import { searchTokens } from '../words/search-tokens'
import { eitherOf, has, hasKind, hasTyped, mark } from './product-words'
import type { RecommendationPage, RecommendationRequest } from './recommendation-page'
import type { RecommendationProduct } from './recommendation-product'
import { isAccessoryMismatch, productRelevance } from './relevance'
import { audiencesIn } from './sort-product'

const PAGE_SIZE = 20
/** Among which the best are looked for. */
const CANDIDATES = 200

/** Words that say for whom or what for. Few titles hold them, so they order products but rule none out. */
const refiningWords = new Set(
  `baby toddler child children kid kids teen teenager teenagers adult adults age year years old man woman men women him
   her mum dad fun useful thoughtful unusual experience keepsake small main luxury treat idea ideas stocking filler
   popular something someone who likes loves like love into lover lovers fan fans my boy boys girl girls son daughter
   husband wife friend under over`.split(/\s+/),
)

export async function recommendedProducts(request: RecommendationRequest): Promise<RecommendationPage> {
  const { database } = await service()
  return database.transaction(async (query) => {
    const found = await candidates(query, request)
    if (found.length === 0 && !(await holdsProducts(query))) {
      const message = 'No shop has added its products here yet.'
      return { ok: true, products: [], hasMore: false, message }
    }
    const products = bestFirst(found, request.query)
    const end = request.offset + PAGE_SIZE
    const page = products.slice(request.offset, end)
    const before = await pricesBeforeDrop(
      query,
      page.map(({ row }) => row),
    )
    return {
      ok: true,
      products: page.map(({ row, product }) => withSaving(product, before.get(row.id))),
      hasMore: products.length > end,
    }
  })
}

const holdsProducts = async (query: Query) =>
  (await query('select from products where rank is not null limit 1')).length > 0

/** What was found by an earlier step fits better. */
type Candidate = ProductRow & { step: number }

/**
 * With all words; where these are few, without those that only refine; then by what people call such things; and with
 * any of the words only where hardly anything is found.
 */
async function candidates(query: Query, request: RecommendationRequest) {
  const words = searchTokens(request.query)
  const telling = words.filter((word) => !refiningWords.has(word) && !/^\d/.test(word))
  const steps = [words.map(hasTyped).join('&')]
  // Nothing but refining words asks for the best of everything.
  if (words.length > 0) steps.push(telling.map(hasTyped).join('&'))
  if (telling.length > 0) {
    steps.push(telling.map((word) => eitherOf([hasTyped(word), hasKind(word)])).join('&'))
    steps.push(eitherOf(telling.map(hasTyped)))
  }
  const found = new Map<number, Candidate>()
  for (const [step, conditions] of steps.entries()) {
    const enough = step === 3 ? PAGE_SIZE : CANDIDATES
    if (found.size >= enough || steps.indexOf(conditions) < step) continue
    for (const row of await some(query, conditions, request))
      if (!found.has(row.id)) found.set(row.id, { ...row, step })
  }
  return [...found.values()]
}

function some(query: Query, words: string, request: RecommendationRequest) {
  const { budgetMin, budgetMax, allowExperiences } = request
  const [audience, another] = audiencesIn(request.query)
  const conditions = [
    words,
    !allowExperiences && `!${has(mark.category('experiences'))}`,
    audience && !another && `!${has(mark.audience(audience === 'him' ? 'her' : 'him'))}`,
  ].filter(Boolean)
  return query<ProductRow>(
    `select ${productColumns} from products join shops on shops.id = shop_id
     where ${words ? '' : 'rank is not null and '} ($1 = '' or words @@ $1::tsquery) and price between $2 and $3
     order by rank desc, id limit ${CANDIDATES}`,
    [conditions.join('&'), budgetMin ?? 0, budgetMax ?? 1_000_000],
  )
}

/** In one order for all pages, each product page and each title once. */
function bestFirst(rows: Candidate[], asked: string) {
  const products = rows.flatMap((row) => {
    const product = asProduct(row, asked)
    return product && !isAccessoryMismatch(row.title, asked) ? [{ row, product }] : []
  })
  products.sort(
    (a, b) =>
      a.row.step - b.row.step ||
      b.product.score - a.product.score ||
      b.row.rank - a.row.rank ||
      a.row.id - b.row.id,
  )
  const seen = new Set<string>()
  return products.filter(({ product: { destinationUrl, title } }) => {
    const names = [destinationUrl, title.toLowerCase()]
    const isNew = !names.some((name) => seen.has(name))
    for (const name of names) seen.add(name)
    return isNew
  })
}

function asProduct(row: ProductRow, asked: string): RecommendationProduct | null {
  const url = linkTo(row)
  if (!url) return null
  // The family's words. A category's would hide necklaces from people who dislike watches.
  const tokens = searchTokens(row.family.replaceAll('_', ' '))
  const { title, brand, retailer, price, image } = row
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
