/*
 * Scores how well a product's words answer a search or a saved like. Each search word earns points
 * in every place that has it, most in the title; the whole phrase adds a bonus and an accessory
 * nobody asked for costs points. A like is scored twice, as written and in the singular, and the
 * better score counts.
 */
import { cleanText, plainWords, searchTokens, singularise } from '../words/search-tokens'
import type { RecommendationProduct } from './recommendation-product'

const ACCESSORY_WORDS = new Set(
  [
    'case',
    'cover',
    'protector',
    'replacement',
    'refill',
    'charger',
    'adapter',
    'sticker',
    'decal',
    'keyring',
  ].flatMap((word) => [word, `${word}s`]),
)

/**
 * A word belongs to the first group that lists it, and only the spellings written here match, so
 * plurals need their own entry.
 */
const SYNONYM_GROUPS = [
  'jewellery jewelry jewelery jewellry',
  'pyjamas pajamas pyjama pajama',
  'trainers trainer sneakers sneaker',
  'rucksack rucksacks backpack backpacks',
  'pushchair pushchairs stroller strollers',
  'nappy nappies diaper diapers',
  'colour colours color colors',
  'organiser organisers organizer organizers',
  'football soccer',
  'headphones headphone headfones',
  'lego leggo',
].map((group) => group.split(' '))

/** The other ways in which people write a word. */
export const synonymsOf = (word: string) => SYNONYM_GROUPS.find((group) => group.includes(word)) ?? []

type ProductWords = Pick<RecommendationProduct, 'title' | 'brand' | 'searchTokens'>

/** How well a product answers a search; 0 is not at all. */
export const productRelevance = ({ title, brand, searchTokens: tokens }: ProductWords, query: string) =>
  relevanceScore(title, brand, null, tokens.join(' '), query)

/** The same for what is saved about somebody: who likes candles also likes "Candle in a jar". */
export const relevanceForLike = (product: ProductWords, like: string) =>
  Math.max(
    productRelevance(product, like),
    productRelevance({ ...product, title: inSingular(product.title) }, inSingular(like)),
  )

const inSingular = (text: string) => searchTokens(text).map(singularise).join(' ')

function relevanceScore(
  title: string,
  brand: string | null,
  extraText: string | null,
  searchTokenText: string | null,
  query: string,
) {
  // Has to come before the phrase bonus, or a query of mere filler words could earn 25.
  const asked = searchTokens(query)
  if (asked.length === 0) return 0
  const places = [
    { tokens: searchTokens(title), exact: 14, synonym: 7 },
    { tokens: searchTokens(brand), exact: 9, synonym: 4 },
    { tokens: searchTokens(extraText), exact: 5, synonym: 2 },
    { tokens: searchTokens(searchTokenText), exact: 3, synonym: 1 },
  ]
  let score = 0
  for (const word of asked) {
    const synonyms = synonymsOf(word)
    // A place gives its exact or its synonym points, not both, but places add up: "soccer" gets 4
    // from the brand "Football Club" and 1 from the token "football".
    for (const { tokens, exact, synonym } of places) {
      if (tokens.includes(word)) score += exact
      else if (synonyms.some((other) => tokens.includes(other))) score += synonym
    }
  }
  const phrase = cleanText(query).toLowerCase()
  if (phrase && title.toLowerCase().includes(phrase)) score += 25
  // Outweighs one title word but not a whole phrase with it: 14 + 25 - 35 leaves 4, so a phone
  // case still ranks low for "phone" instead of vanishing.
  if (isAccessoryMismatch(title, query)) score -= 35
  return Math.max(0, score)
}

/** Somebody who looks for a phone doesn't want its case. */
const isAccessoryMismatch = (title: string, query: string) => namesAccessory(title) && !namesAccessory(query)

const namesAccessory = (text: string) => plainWords(text).some((word) => ACCESSORY_WORDS.has(word))
