import type { Query } from '~/server/database/database'
import { singularise } from '../words/search-tokens'
import { type Asked, askedFor } from './asked-for'
import { eitherOf, has, hasKind, hasTyped } from './product-words'
import { synonymsOf } from './relevance'

/** What somebody looks for who mistyped a word; null where no other word is close. */
export async function correctSpelling(
  query: Query,
  typed: string,
  { telling }: Asked,
): Promise<Asked | null> {
  const meant = new Map<string, string>()
  for (const word of new Set(telling.map(singularise))) {
    // A short word is close to too many others.
    if (!/^[a-z]{5,20}$/.test(word) || (await isKnown(query, eitherOf([hasTyped(word), hasKind(word)]))))
      continue
    const closest = await closestTo(query, word)
    if (closest) meant.set(word, closest)
  }
  const corrected = typed.toLowerCase().replace(/[a-z]+/g, (word) => meant.get(singularise(word)) ?? word)
  return meant.size > 0 ? askedFor(corrected) : null
}

/** Asked for one product, Postgres would look at each; asked for all, it looks the word up. */
export const isKnown = async (query: Query, word: string) =>
  (
    await query(
      `with known as materialized (select from products where words @@ $1::tsquery) select from known limit 1`,
      [word],
    )
  ).length > 0

/** The word, or two that were typed as one, that most products have. */
async function closestTo(query: Query, word: string) {
  const others = [...oneMistakeFrom(word), ...twoWordsOf(word)]
  // Postgres expects more of unknown words than there is, and would look at each product for each of them.
  await lookUp(query, 'only')
  const [commonest] = await query<{ place: number }>(
    `select place::int from unnest($1::tsquery[]) with ordinality others (condition, place)
     cross join lateral (
       select count(*) as products from (select from products where words @@ condition limit 300) first) found
     where products > 0 order by products desc, place limit 1`,
    [others.map((other) => other.split(' ').map(has).join('&'))],
  )
  await lookUp(query, 'or read')
  return commonest && others[commonest.place - 1]
}

const lookUp = (query: Query, how: 'only' | 'or read') =>
  query(`select set_config(name, $1, true) from unnest(array['enable_seqscan', 'enable_indexscan']) name`, [
    how === 'only' ? 'off' : 'on',
  ])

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
