import type { Query } from '~/server/database/database'
import { nameWords } from '../kinds-of-gift/named-in'
import { wordsOf } from '../kinds-of-gift/names'
import { nearestWord } from '../words/nearest-word'
import { type AskedFor, askedFor } from './asked-for'
import { has } from './product-words'

export type AskedAsMeant = Awaited<ReturnType<typeof askedAsMeant>>

/** What somebody looks for, and how words of it are spelled. A word that no product has is read as the name of a thing that is nearly written so. */
export async function askedAsMeant(query: Query, typed: string, about?: AskedFor) {
  const { main, others } = askedFor(typed)
  const unclear = new Set(
    [main, ...others].flatMap((term) => (term && term.meanings.length === 0 ? term.words : [])),
  )
  const spelled = new Map<string, string>()
  let text = typed
  for (const [word] of typed.matchAll(/[a-z]{4,}/gi)) {
    const [stem = ''] = wordsOf(word)
    const meant = unclear.has(stem) && nearestWord(stem, nameWords)
    if (!meant || (await isKnown(query, has(stem)))) continue
    text = text.replace(word, meant)
    spelled.set(stem, meant)
  }
  return { ...askedFor(text, about), spelled }
}

/** Asked for one product, Postgres would look at each; asked for all, it looks the word up. */
export const isKnown = async (query: Query, word: string) =>
  (
    await query(
      `with known as materialized (select from products where words @@ $1::tsquery) select from known limit 1`,
      [word],
    )
  ).length > 0
