import { sameForAll } from '../same-for-all'
import { service } from '../service'

/** An answer that is the same for everybody: found once until a feed is read anew, or for so many milliseconds. */
export function untilNextFeed<Answer>(find: () => Promise<Answer>, longest?: number) {
  const kept = sameForAll<Answer>(longest)
  return async () => {
    const { database } = await service()
    const [read] = await database.asServer((query) =>
      query<{ feeds: string | null }>(
        `select string_agg(feed || last, ' ' order by feed) as feeds
         from (select feed, max(read_at) as last from feed_reads where whole is not null group by feed) read`,
      ),
    )
    return kept(find, read?.feeds ?? 'none')
  }
}
