import type { Database } from '../database/database'
import { openFeed } from './open-feed'
import { type Row, readRows } from './read-rows'

/** What came of reading feeds. */
export interface FeedResult {
  /** How many products or offers they hold. */
  read: number
  /** Rows that made no sense. */
  broken: number
  /** What was there before and is no longer. */
  gone: number
  /** Whether they were read to their end. Only then is anything gone. */
  whole: boolean
}

type Feed = 'products' | 'offers'

/** Reads several feeds as one, and remembers when. An answer of null: something newer was read already. */
export async function readFeeds(
  database: Database,
  { feed, sources, moment }: { feed: Feed; sources: string[]; moment: Date },
  work: (rows: AsyncIterable<Row[]>, health: FeedHealth) => Promise<FeedResult>,
) {
  const at = moment.toISOString()
  const isOld = await database.asServer(async (query) => {
    const later = await query(
      'select from feed_reads where feed = $1 and read_at >= $2 and whole is not null',
      [feed, at],
    )
    if (later.length > 0) return true
    await query('insert into feed_reads (feed, read_at) values ($1, $2) on conflict do nothing', [feed, at])
  })
  if (isOld) return null
  const health = { broken: 0, isCut: false }
  // They may be read more than once.
  const rows = { [Symbol.asyncIterator]: () => rowsOf(sources, health) }
  const result = await work(rows, health)
  await database.asServer((query) =>
    query('update feed_reads set whole = $3 where feed = $1 and read_at = $2', [feed, at, result.whole]),
  )
  return result
}

interface FeedHealth {
  broken: number
  /** The last row is no whole one, so there may have been more. A compressed file that is cut fails by itself. */
  isCut: boolean
}

async function* rowsOf(sources: string[], health: FeedHealth) {
  Object.assign(health, { broken: 0, isCut: false })
  for (const source of sources) {
    yield* readRows(await openFeed(source), (isLast) => {
      health.broken++
      health.isCut ||= isLast
    })
  }
}
