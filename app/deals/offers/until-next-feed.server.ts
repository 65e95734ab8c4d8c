import type { Database } from '~/server/database/database'
import { service } from '~/server/service'

interface Kept<Answer> {
  feeds: string
  until: number
  answer: Promise<Answer>
}

/** An answer that is the same for everybody: found once until a feed is read anew, or for so many milliseconds. */
export function untilNextFeed<Answer>(find: () => Promise<Answer>, longest = Number.POSITIVE_INFINITY) {
  const kept = new WeakMap<Database, Kept<Answer>>()
  return async () => {
    const { database } = await service()
    const [read] = await database.transaction((query) =>
      query<{ feeds: string | null }>(
        `select string_agg(feed || last, ' ' order by feed) as feeds
         from (select feed, max(read_at) as last from feed_reads where whole is not null group by feed) read`,
      ),
    )
    const feeds = read?.feeds ?? 'none'
    const known = kept.get(database)
    if (known?.feeds === feeds && performance.now() < known.until) return known.answer
    const answer = find()
    kept.set(database, { feeds, until: performance.now() + longest, answer })
    answer.catch(() => kept.delete(database))
    return answer
  }
}
