/** Plain words with single spaces between them: no accents, capitals or signs. */
export const normaliseOfferText = (text: string) =>
  text
    .normalize('NFKD')
    .replace(/[\u0300-\u036f]/g, '')
    .toLowerCase()
    .replace(/[^a-z0-9]+/g, ' ')
    .trim()

/** Names that mean the same to a shopper. */
const OFFER_SYNONYM_GROUPS = `
  headphones, headphone, head phones, earphones, earphone, earbuds, earbud, ear buds, ear bud, headsets, headset
  trainers, trainer, sneakers, sneaker, running shoes, sports shoes
  phone, phones, mobile phone, mobile phones, smartphone, smartphones, cell phone, cell phones, handset, handsets
  laptop, laptops, notebook computer, notebook computers
  television, televisions, tv, tvs, smart tv, smart tvs
  hoover, hoovers, vacuum cleaner, vacuum cleaners
  perfume, perfumes, fragrance, fragrances, eau de parfum
  makeup, make up, make-up, cosmetics
  sweets, sweet, confectionery, candy
  hairdryer, hairdryers, hair dryer, hair dryers, blow dryer, blow dryers
  straighteners, straightener, hair straighteners, hair straightener
  electric toothbrush, electric toothbrushes, sonic toothbrush, sonic toothbrushes
  camera, cameras, digital camera, digital cameras
  sofa, sofas, couch, couches, settee, settees
  novel, novels, books, book, paperbacks, paperback
  bluetooth speaker, bluetooth speakers, wireless speaker, portable speaker
  power bank, power banks, portable charger, portable chargers
  smartwatch, smartwatches, smart watch, smart watches, fitness tracker
  board game, board games, tabletop games, table top games
  building bricks, building blocks, construction blocks, building toys
`
  .trim()
  .split('\n')
  .map((group) => [...new Set(group.split(',').map(normaliseOfferText))])

/**
 * Leads from each phrase to its whole group. All phrases of a group share the same array, which
 * isHeadphoneWord relies on. A phrase listed in two groups would lead to the later one.
 */
const groupOf = new Map(OFFER_SYNONYM_GROUPS.flatMap((group) => group.map((phrase) => [phrase, group])))

/**
 * Compared with a whole term, so such a word would survive inside a known name.
 */
const OFFER_SEARCH_STOP_WORDS = new Set(['a', 'an', 'the', 'for', 'of', 'with', 'and'])

/** A word or a known name that somebody searches for. */
export interface OfferSearchTerm {
  /**
   * Already normalised, so it can be compared with normalised offer texts.
   */
  exact: string
  /** What else means the same. */
  related: string[]
}

/**
 * Takes words from the front until none are left, joining those that form a known name: "mobile
 * phone case" gives "mobile phone", then "case".
 */
export function parseOfferQuery(query: string) {
  // The cut limits the work for a long query. An empty text splits into one empty word, which the
  // filter removes so that it doesn't become a term.
  const words = normaliseOfferText(query.slice(0, 100)).split(' ').filter(Boolean)
  const terms: OfferSearchTerm[] = []
  while (words.length > 0) {
    // The longest name wins. Names of more than three words would never be found here. Near the
    // end the slice may hold fewer words than the count, and splice then takes just those. The
    // fallback of 1 makes sure that the loop ends.
    const length = [3, 2].find((count) => groupOf.has(words.slice(0, count).join(' '))) ?? 1
    const exact = words.splice(0, length).join(' ')
    const related = groupOf.get(exact)?.filter((phrase) => phrase !== exact) ?? []
    if (!OFFER_SEARCH_STOP_WORDS.has(exact)) terms.push({ exact, related })
  }
  return terms
}

/**
 * Compares the arrays themselves, not what they hold, so the headphones must stay the first group.
 */
export const isHeadphoneWord = (phrase: string) => groupOf.get(phrase) === OFFER_SYNONYM_GROUPS[0]

/** Headphones whose titles don't say that they are some. */
export const HEADPHONE_MODELS = {
  earfun: ['air pro', 'free pro', 'wave pro'],
  apple: ['airpods'],
  samsung: ['galaxy buds'],
  soundcore: ['liberty', 'space one', 'life q', 'a20i', 'p20i'],
  sony: ['linkbuds', 'wh 1000', 'wf 1000'],
  bose: ['quietcomfort earbuds', 'quietcomfort headphones'],
}
