import type { Query } from '~/server/database/database'
import { searchTokens } from '../words/search-tokens'
import { type Asked, askedFor } from './asked-for'

/** The shop that somebody names, by the first word of its name at least, and what they look for there. */
export async function namedShop(query: Query, { words }: Asked) {
  const shops = await query<{ id: string; name: string }>(
    'select id::text, name from shops where gifts > 0 order by gifts desc, id',
  )
  const [named] = shops
    .map(({ id, name }) => ({ id, name: searchTokens(name) }))
    .filter(({ name: [first] }) => first && words.includes(first))
    .map(({ id, name }) => ({ id, rest: words.filter((word) => !name.includes(word)) }))
    .sort((a, b) => a.rest.length - b.rest.length)
  return named && { shopId: named.id, asked: askedFor(named.rest.join(' ')) }
}
