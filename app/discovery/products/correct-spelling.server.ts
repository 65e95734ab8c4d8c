import type { Query } from '~/server/database/database'
import { singularise } from '../words/search-tokens'
import { type Asked, askedFor } from './asked-for'
import { eitherOf, has, hasKind, hasTyped } from './product-words'
import { synonymsOf } from './relevance'

/** In a text with more unknown words than this, they aren't mistyped. */
const MOST_MISTYPED = 2

/** What somebody looks for who mistyped a word; null where no other word is close. */
export async function correctSpelling(
  query: Query,
  typed: string,
  { telling }: Asked,
): Promise<Asked | null> {
  // A short word is close to too many others.
  const words = [...new Set(telling.map(singularise))].filter((word) => /^[a-z]{5,20}$/.test(word))
  const meant = new Map<string, string>()
  await lookUp(query, 'only')
  const known = await countProducts(
    query,
    words.map((word) => eitherOf([hasTyped(word), hasKind(word)])),
  )
  const unknown = words.filter((_, place) => !known[place])
  for (const word of unknown.length > MOST_MISTYPED ? [] : unknown) {
    const closest = await closestTo(query, word)
    if (closest) meant.set(word, closest)
  }
  await lookUp(query, 'or read')
  const corrected = typed.toLowerCase().replace(/[a-z]+/g, (word) => meant.get(singularise(word)) ?? word)
  return meant.size > 0 ? askedFor(corrected) : null
}

/** Postgres expects more of unknown words than there is, and would look at each product for each of them. */
const lookUp = (query: Query, how: 'only' | 'or read') =>
  query(`select set_config(name, $1, true) from unnest(array['enable_seqscan', 'enable_indexscan']) name`, [
    how === 'only' ? 'off' : 'on',
  ])

/** The word, or two that were typed as one, that most products have. */
async function closestTo(query: Query, word: string) {
  const others = [...oneMistakeFrom(word), ...twoWordsOf(word)]
  const counts = await countProducts(
    query,
    others.map((other) => other.split(' ').map(has).join('&')),
  )
  const most = Math.max(...counts)
  return most > 0 ? others[counts.indexOf(most)] : undefined
}

/** How many products meet each condition, as far as that tells what is common. */
async function countProducts(query: Query, conditions: string[]) {
  const found = await query<{ products: number }>(
    `select (select count(*)::int from (select from products where words @@ condition limit 300) first) as products
     from unnest($1::tsquery[]) with ordinality conditions (condition, place) order by place`,
    [conditions],
  )
  return found.map(({ products }) => products)
}

/** Words with a letter more or another one, with two neighbours swapped, or without one of a doubled letter. */
function oneMistakeFrom(word: string) {
  const words = new Set<string>()
  // The first letter is hardly ever wrong.
  for (let place = 1; place <= word.length; place++) {
    const [start, letter, rest] = [word.slice(0, place), word.charAt(place), word.slice(place + 1)]
    if (start.endsWith(letter)) words.add(start + rest)
    words.add(start + rest.slice(0, 1) + letter + rest.slice(1))
    for (const other of 'abcdefghijklmnopqrstuvwxyz') {
      words.add(start + other + letter + rest)
      words.add(start + other + rest)
    }
  }
  words.delete(word)
  return [...words].flatMap((other) => [other, ...synonymsOf(other).map(singularise)])
}

/** "boardgame" */
const twoWordsOf = (word: string) =>
  Array.from({ length: Math.max(0, word.length - 5) }, (_, place) => place + 3).map(
    (place) => `${word.slice(0, place)} ${word.slice(place)}`,
  )
