import type { Database } from '../database/database'
import type { Service } from '../service'
import { missingForOwnLinks, summary } from './feed-command'
import { importOffers } from './import-offers'
import { importProducts } from './import-products'

/** Reads the feeds of the settings once a day, for as long as the process lives. */
export function keepReadingFeeds(service: Service) {
  const readNow = () => readDueFeeds(service)
  setInterval(readNow, 60 * 60 * 1_000).unref()
  return readNow()
}

/** Several servers read each feed once. One that failed is read again an hour later. */
export async function readDueFeeds({ database, settings }: Service, moment = new Date()) {
  const feeds = [
    { feed: 'products', sources: settings.PRODUCT_FEEDS, read: importProducts },
    { feed: 'offers', sources: settings.OFFER_FEEDS, read: importOffers },
  ] as const
  for (const { feed, sources, read } of feeds) {
    if (sources.length === 0) continue
    const missing = missingForOwnLinks(settings)
    if (missing) {
      console.error(`Feeds are read once you set ${missing}.`)
      return
    }
    try {
      if (!(await isMine(database, feed, moment))) continue
      const result = await read(database, sources, moment)
      if (result && !result.whole) console.error(summary(feed, result))
    } catch (error) {
      console.error(`The ${feed} could not be read.`, error instanceof Error ? error.message : error)
    }
  }
}

/** Takes today's read of a feed, unless it is done or another server is at it. */
const isMine = (database: Database, feed: string, moment: Date) =>
  database.asServer(async (query) => {
    const taken = await query(
      `insert into feed_reads (feed, read_at, daily)
       select $1, $2, true
       from (select pg_try_advisory_xact_lock(0, hashtext('read_' || $1)) as free) it
       where free and not exists (
         select from feed_reads
         where feed = $1 and daily
           and read_at > $2::timestamptz - case when whole then interval '23 hours' else interval '55 minutes' end)
       returning feed`,
      [feed, moment.toISOString()],
    )
    return taken.length > 0
  })
