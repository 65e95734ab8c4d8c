/*
 * Turns the words of a command line into a read of product or offer feeds, and returns a short
 * text on what came of it. Real feeds need affiliate settings that differ from the sample's, while
 * the sample needs at least one that doesn't, so a server can read one kind or the other. The
 * daily reading shares the check of the settings and the summary.
 */
import { resolve } from 'node:path'
import { z } from 'zod'
import type { Service } from '../service'
import { SAMPLE_AFFILIATE, type Settings } from '../settings'
import { importOffers } from './import-offers'
import { importProducts } from './import-products'
import { isAddress } from './open-feed'
import type { FeedResult } from './read-feeds'

const usage = `Say what to read:
  npm run feed sample                      made-up shops, to see how it looks
  npm run feed products FILE-OR-ADDRESS…   what shops sell
  npm run feed offers FILE-OR-ADDRESS…     their vouchers and promotions`

const request = z.tuple([z.enum(['sample', 'products', 'offers'])]).rest(z.string())

/** Reads feeds as asked on the command line, in the folder where it was asked. */
export async function readFeedsByHand(words: string[], service: Service, folder: string) {
  const asked = request.safeParse(words)
  // The sample stands alone and the others need a source: both "sample x" and "products" by itself
  // end in the usage.
  if (!asked.success || (asked.data[0] === 'sample') !== (words.length === 1)) throw new Error(usage)
  const [what, ...given] = asked.data
  const { database, settings } = service
  if (what !== 'sample') {
    insistOnOwnLinks(settings)
    // Relative paths count from the folder of whoever asked, which may not be that of the process.
    const sources = given.map((source) => (isAddress(source) ? source : resolve(folder, source)))
    const read = what === 'products' ? importProducts : importOffers
    return summary(what, await read(database, sources))
  }
  if (!missingForOwnLinks(settings))
    throw new Error('The sample is for servers without a publisher id of their own.')
  // So that some have become cheaper.
  await importProducts(database, sampleFile('earlier-prices.csv'), new Date(Date.now() - 40 * DAY))
  // The awaits in this list run one after the other, and after the earlier prices are in.
  return [
    summary('products', await importProducts(database, sampleFile('products.csv'))),
    summary('offers', await importOffers(database, sampleFile('offers.csv'))),
  ].join('\n')
}

/**
 * A list, as the importers take several sources. It is resolved against the working directory of
 * the process.
 */
const sampleFile = (name: string) => [resolve('server/products/sample', name)]
const DAY = 86_400_000

/** Which settings still are those of the sample, whose links lead nowhere. */
export const missingForOwnLinks = ({ AFFILIATE_HOSTS, AFFILIATE_PUBLISHER_ID }: Settings) =>
  [
    AFFILIATE_PUBLISHER_ID === SAMPLE_AFFILIATE.publisher && 'AFFILIATE_PUBLISHER_ID',
    AFFILIATE_HOSTS[0] === SAMPLE_AFFILIATE.host && 'AFFILIATE_HOSTS',
  ]
    .filter(Boolean)
    .join(' and ')

/**
 * Ends a read by hand with an error, where readDueFeeds logs the names and returns.
 */
function insistOnOwnLinks(settings: Settings) {
  const missing = missingForOwnLinks(settings)
  if (!missing) return
  throw new Error(
    `Set ${missing} to what your affiliate network gave you, and start Tovera again: until then, links lead nowhere.`,
  )
}

/** What came of reading a feed, for whoever runs the server. */
export function summary(what: 'products' | 'offers', result: FeedResult | null) {
  // Null is no failure: nothing was read because newer data is there.
  if (!result) return `Newer ${what} were read already.`
  // Parts that don't apply become false and drop out: 120 read, 3 broken and none gone gives "120
  // products read. 3 rows made no sense."
  const { read, broken, gone, whole } = result
  return [
    `${read} ${what} read.`,
    gone > 0 && `${gone} are gone.`,
    broken > 0 && `${broken} rows made no sense.`,
    !whole && 'The feed seems to be cut or changed, so what it lacks is kept.',
  ]
    .filter(Boolean)
    .join(' ')
}
