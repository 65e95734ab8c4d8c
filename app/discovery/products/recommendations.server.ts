/*
 * Answers a gift search with one page of products from the catalogue. The typed text is parted
 * into dislikes and wishes, the wishes are read for their meaning, and several database searches
 * are tried in turn. Their lists are scored, cleared of repeats and joined into one order, from
 * which the page is cut. That order is worked out again for each page, so `offset` counts in the
 * joined order and not in a database result.
 */
import type { Query } from '~/server/database/database'
import { firstProducts } from '~/server/products/first-products'
import { linkTo, type ProductRow, pricesBeforeDrop, productColumns } from '~/server/products/product-row'
import { service } from '~/server/service'
import { dislikeFinder } from '../people/dislikes'
import { typedDislikes } from '../people/typed-dislikes'
import { searchTokens } from '../words/search-tokens'
import { type AskedAsMeant, askedAsMeant } from './as-meant.server'
import { type Term, typedWords } from './asked-for'
import { diversifyProducts } from './diversify-products'
import { has, mark, spokenMarks } from './product-words'
import type { RecommendationPage, RecommendationRequest } from './recommendation-page'
import type { RecommendationProduct } from './recommendation-product'
import { relevanceForLike } from './relevance'
import { saysSomething } from './says-something'
import { without } from './ways-to-find'
import { waysWorthTrying } from './ways-worth-trying.server'

const PAGE_SIZE = 20
/** Among which the best are looked for. */
const CANDIDATES = 200
const NOTHING_MATCHES = 'Nothing from these shops matches. Try other words or a wider budget.'
/** In pounds, for a stocking or a colleague. */
const SMALL_PRICE = 15

export async function recommendedProducts(request: RecommendationRequest): Promise<RecommendationPage> {
  const { database } = await service()
  return database.asServer(async (query) => {
    const { rest, avoids } = typedDislikes(request.query)
    const asked = await askedAsMeant(query, rest, request)
    // Dislikes typed in the search count together with those sent in the request.
    const wish = { ...request, avoids: `${avoids}, ${request.avoids ?? ''}` }
    const found = inOrder(await candidates(query, asked, wish), asked, rest)
    // The catalogue is asked only after an empty result, to tell an empty catalogue from a search
    // without a match.
    if (found.length === 0 && !(await holdsProducts(query))) {
      const message = 'No shop has added its products here yet.'
      return { ok: true, products: [], hasMore: false, message }
    }
    // With 41 found and an offset of 20, `end` is 40 and there is more; with 40 found there is
    // not.
    const end = request.offset + PAGE_SIZE
    const page = found.slice(request.offset, end)
    const before = await pricesBeforeDrop(
      query,
      page.map(({ id, product }) => ({ id, price: product.price })),
    )
    return {
      ok: true,
      products: page.map(({ id, product }) => withSaving(product, before.get(id))),
      hasMore: found.length > end,
      message: found.length > 0 ? budgetNote(request, asked) : NOTHING_MATCHES,
    }
  })
}

const holdsProducts = async (query: Query) =>
  (await query('select from products where rank is not null limit 1')).length > 0

/** Days out are for who asks for them, or looks for what nothing else is about. */
async function candidates(query: Query, asked: AskedAsMeant, request: RecommendationRequest) {
  const isExperience = has(mark.category('experiences'))
  if (request.allowExperiences) {
    // `main` is dropped only for the second try. The ordering still gets the full `asked`, so a
    // main wish that went unanswered can be told as missed.
    const fitting = await listsFor(query, asked, request, [isExperience])
    const isFound = fitting.some(({ rows }) => rows.length > 0)
    // One that is about nothing they like is still an experience.
    return isFound ? fitting : listsFor(query, { ...asked, main: undefined }, request, [isExperience])
  }
  const isNamed = asked.main?.meanings.some(
    ({ kind, department }) => (kind?.department ?? department)?.shelf === 'experiences',
  )
  // A search that names an experience sees both sorts. Others see experiences only when nothing
  // else gives a row.
  const lists = await listsFor(query, asked, request, isNamed ? [] : [`!${isExperience}`])
  return lists.some(({ rows }) => rows.length > 0) ? lists : listsFor(query, asked, request, [isExperience])
}

type MarkedRow = ProductRow & { marks: string[] }

interface Answer {
  rows: MarkedRow[]
  /** What was named that all of them answer. */
  answers: Term[]
}

/** One for each way to find something, until there is enough. */
async function listsFor(query: Query, asked: AskedAsMeant, request: RecommendationRequest, also: string[]) {
  const { min, max } = budgetOf(request, asked)
  const { avoids = '', occasion } = request
  const cantHave = without(avoids)
  const alsoWanted = [...also, ...(occasion === 'birthday' ? [`!${has(mark.festive)}`] : []), ...cantHave]
  const lists: Answer[] = []
  const found = new Set<number>()
  const isAvoided = dislikeFinder(avoids)
  for (const { conditions, enough, answers } of await waysWorthTrying(query, asked, cantHave)) {
    // Skips rather than stops, as each way has its own `enough`: with 30 found, a way that asks
    // for 20 is passed over and a later one that asks for 50 still runs.
    if (found.size >= enough) continue
    const fitting = await firstProducts<MarkedRow>(query, {
      columns: `${productColumns}, tsvector_to_array(words) as marks`,
      words: [...conditions, ...alsoWanted],
      price: ['price between $1 and $2'],
      values: [min ?? 0, max ?? 1_000_000],
      limit: CANDIDATES,
    })
    // This comes after the limit, so fewer than 200 may remain, and only what remains counts
    // towards `enough`. The marks are read too, because a title need not say what the thing is.
    const rows = fitting.filter(
      ({ title, brand, marks }) => !isAvoided([title, brand ?? '', ...spokenMarks(marks)].join(' ')),
    )
    lists.push({ rows, answers })
    for (const { id } of rows) found.add(id)
  }
  return lists
}

/** "Under 25" says no currency, so the page doesn't read it, but nobody means anything else. */
function budgetOf({ budgetMin = null, budgetMax = null }: RecommendationRequest, asked: AskedAsMeant) {
  // The tighter upper bound holds: a budget of 40 with 25 typed gives 25, while a budget of 20
  // stays 20. The lower bound is the request's own, and a typed one only fills the gap.
  const most = asked.max ?? (asked.isSmall ? SMALL_PRICE : null)
  return {
    min: budgetMin ?? asked.min,
    max: budgetMax && most ? Math.min(budgetMax, most) : (budgetMax ?? most),
  }
}

function budgetNote(request: RecommendationRequest, asked: AskedAsMeant) {
  const { min, max } = budgetOf(request, asked)
  // There is a note only where the typed words moved a bound. A small present with no other bound
  // gives "Shown up to £15."
  if (min === (request.budgetMin ?? null) && max === (request.budgetMax ?? null)) return undefined
  const pounds = (amount: number) => `£${Math.round(amount)}`
  if (!max) return min ? `Shown from ${pounds(min)}.` : undefined
  return min ? `Shown from ${pounds(min)} to ${pounds(max)}.` : `Shown up to ${pounds(max)}.`
}

interface Found {
  id: number
  product: RecommendationProduct
}

/** In one order for all pages, each product page and each title once. */
function inOrder(lists: Answer[], { main, others, spelled }: AskedAsMeant, typed: string): Found[] {
  // Set only when a meaning names a kind of thing. It decides whether the main words earn points
  // and whether the list stays in order of score or is diversified.
  const thing = main?.meanings.some(({ kind }) => kind) ? main : null
  // A word in its title doesn't make the better gift for a gardener.
  const wordsFor = (terms: Term[]) => wordsNaming(terms, typed, spelled)
  const words = wordsFor(thing ? [thing, ...others] : others).join(' ')
  const named = main ? [main, ...others] : others
  const telling = searchTokens(typed).filter((word) => typedWords(word).some(saysSomething))
  // Shared by all lists, so that what an earlier way found isn't shown again by a later one.
  const seen = new Set<string>()
  return lists.flatMap(({ rows, answers }) => {
    // Terms are compared as objects, so `answers` has to hold the same ones as `asked`.
    const unanswered = named.filter((term) => !answers.includes(term))
    const missed = wordsFor(unanswered)
    const foundFor = telling.filter((word) => !missed.includes(word))
    // A product doesn't carry its row id, so the object itself is the key. `diversifyProducts`
    // must pass on these same objects and not copies, or the lookup below falls back to 0.
    const ids = new Map(
      rows.flatMap((row) => {
        const product = asProduct(row, words)
        return product ? [[product, row.id] as const] : []
      }),
    )
    // Equal scores keep the order of the rows, as the sort is stable. With no scoring words all
    // scores are 0, and the database's order stands.
    const sorted = [...ids.keys()].sort((a, b) => b.score - a.score)
    // Who names no thing wants to see many kinds of them.
    return (thing ? sorted : diversifyProducts(sorted)).flatMap((product) => {
      const names = [product.destinationUrl, product.title.toLowerCase()]
      const isNew = !names.some((name) => seen.has(name))
      // The names of a dropped product are noted too: if a second "Mug" goes because of its title,
      // a third product with that second one's page goes as well.
      for (const name of names) seen.add(name)
      if (!isNew) return []
      const titled = new Set(typedWords(product.title))
      // A title may hold a word that this way didn't search for; such a word isn't reported as
      // missed.
      const unsaid = missed.filter((word) => !typedWords(word).every((stem) => titled.has(stem)))
      const searchTokens = [...new Set([...product.searchTokens, ...foundFor])]
      return [{ id: ids.get(product) ?? 0, product: { ...product, searchTokens, missed: unsaid } }]
    })
  })
}

/**
 * Gives null for a row without a link, and `inOrder` leaves it out. The score is taken without the
 * marks, so only title and brand earn points.
 */
function asProduct(row: MarkedRow, words: string): RecommendationProduct | null {
  const url = linkTo(row)
  if (!url) return null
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
    // Who avoids perfume wants no eau de toilette.
    searchTokens: spokenMarks(row.marks),
    score: relevanceForLike({ title, brand, searchTokens: [] }, words),
  }
}

/** What names these things, as it was typed. */
function wordsNaming(terms: Term[], typed: string, spelled: AskedAsMeant['spelled']) {
  const stems = new Set(terms.flatMap(({ words }) => words))
  // A stem that `spelled` corrects is compared in its corrected form, but the word is returned as
  // it was typed.
  return searchTokens(typed).filter((word) =>
    typedWords(word).some((stem) => stems.has(spelled.get(stem) ?? stem)),
  )
}

function withSaving(product: RecommendationProduct, before: number | undefined): RecommendationProduct {
  // An earlier price of 0 also ends here, before the division. From 40 to 30 the saving is 10, or
  // 25 percent.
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
