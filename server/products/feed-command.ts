import { resolve } from 'node:path'
import { z } from 'zod'
import { askOwner } from '../database/own-folder'
import type { Service } from '../service'
import { readSettings, SAMPLE_AFFILIATE, type Settings } from '../settings'
import { importOffers } from './import-offers'
import { importProducts } from './import-products'
import { isAddress } from './open-feed'
import type { FeedResult } from './read-feeds'

const usage = `Say what to read:
  npm run feed sample                      made-up shops, to see how it looks
  npm run feed products FILE-OR-ADDRESS…   what shops sell
  npm run feed offers FILE-OR-ADDRESS…     their vouchers and promotions`

const request = z.object({ what: z.enum(['sample', 'products', 'offers']), sources: z.array(z.string()) })
type Request = z.infer<typeof request>

/** Reads feeds as asked on the command line, by way of the running server where the database is its own. */
export async function feedCommand([what, ...given]: string[], open: () => Promise<Service>) {
  const asked = request.safeParse({
    what,
    sources: given.map((source) => (isAddress(source) ? source : resolve(source))),
  })
  if (!asked.success || (what === 'sample') !== (given.length === 0)) throw new Error(usage)
  const settings = readSettings()
  const answer = settings.DATABASE_URL
    ? undefined
    : await askOwner(settings.DATA_DIR, JSON.stringify(asked.data))
  if (answer) return told(answer)
  const { database } = await open()
  try {
    return await readAsAsked(asked.data, { database, settings })
  } finally {
    await database.close()
  }
}

/** What the running server answers to a command. */
export async function answerFeedCommand(question: string, service: Service) {
  try {
    return JSON.stringify({ said: await readAsAsked(request.parse(JSON.parse(question)), service) })
  } catch (error) {
    return JSON.stringify({ failed: error instanceof Error ? error.message : 'It could not be read.' })
  }
}

function told(answer: string) {
  const { said, failed } = z
    .object({ said: z.string().optional(), failed: z.string().optional() })
    .parse(JSON.parse(answer))
  if (failed) throw new Error(failed)
  return said ?? ''
}

const sampleFile = (name: string) => [resolve('server/products/sample', name)]
const DAY = 86_400_000

async function readAsAsked({ what, sources }: Request, { database, settings }: Service) {
  if (what !== 'sample') {
    insistOnOwnLinks(settings)
    const read = what === 'products' ? importProducts : importOffers
    return summary(what, await read(database, sources))
  }
  if (hasOwnLinks(settings)) throw new Error('The sample is for servers without a publisher id of their own.')
  // So that some have become cheaper.
  await importProducts(database, sampleFile('earlier-prices.csv'), new Date(Date.now() - 40 * DAY))
  return [
    summary('products', await importProducts(database, sampleFile('products.csv'))),
    summary('offers', await importOffers(database, sampleFile('offers.csv'))),
  ].join('\n')
}

export const hasOwnLinks = ({ AFFILIATE_HOSTS, AFFILIATE_PUBLISHER_ID }: Settings) =>
  AFFILIATE_HOSTS[0] !== SAMPLE_AFFILIATE.host && AFFILIATE_PUBLISHER_ID !== SAMPLE_AFFILIATE.publisher

function insistOnOwnLinks(settings: Settings) {
  if (hasOwnLinks(settings)) return
  throw new Error('Set AFFILIATE_PUBLISHER_ID and AFFILIATE_HOSTS first: without them, links lead nowhere.')
}

function summary(what: 'products' | 'offers', result: FeedResult | null) {
  if (!result) return `Newer ${what} were read already.`
  const { read, broken, gone, whole } = result
  return [
    `${read} ${what} read.`,
    gone > 0 && `${gone} are gone.`,
    broken > 0 && `${broken} rows made no sense.`,
    !whole && 'The feed seems to be cut, so what it lacks is kept.',
  ]
    .filter(Boolean)
    .join(' ')
}
