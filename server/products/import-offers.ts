/*
 * Reads feeds of vouchers and promotions, checks each row and brings the offers table in line with
 * them. Valid rows of shops that aren't excluded gather in a map while the blocks come in, and the
 * table is touched only after the last block. Offers that the feeds lack are deleted, unless the
 * feed was cut or holds fewer than half as many as are current; then it only adds and updates.
 */
import { z } from 'zod'
import { cleanText } from '~/app/discovery/words/search-tokens'
import { normaliseDuplicateUrl } from '~/app/planning/duplicates/comparable-text'
import { isExcludedRetailer } from '~/app/planning/gifts/excluded-retailer'
import type { Database } from '../database/database'
import { madeUp } from './import-products'
import { type FeedResult, readFeeds } from './read-feeds'
import type { Row } from './read-rows'
import { nameShops } from './shops'

/** Puts the offers that these feeds hold together in the place of all others. */
export const importOffers = (database: Database, sources: string[], moment = new Date()) =>
  readFeeds(database, { feed: 'offers', sources, moment }, async (rows, health): Promise<FeedResult> => {
    // By id, so that an offer in several rows or feeds counts once and the last row wins. The
    // insert relies on it: Postgres refuses to update the same row twice in one statement.
    const offers = new Map<string, FeedOffer>()
    for await (const some of rows) {
      insistOnColumns(some)
      for (const row of some) {
        const offer = offerInRow.safeParse(row)
        if (!offer.success) health.broken++
        else if (
          !isExcludedRetailer({
            ...offer.data,
            advertiserId: offer.data.shop_id,
            merchantUrl: offer.data.page,
          })
        )
          offers.set(offer.data.id, offer.data)
      }
    }
    const gone = await replaceAll(database, [...offers.values()], health.isCut, moment)
    // Null means that nothing was allowed to go, 0 that the feed was whole and nothing had to.
    return { read: offers.size, broken: health.broken, gone: gone ?? 0, whole: gone !== null }
  })

/** A shop network that renames a column would otherwise leave no row that makes sense. */
function insistOnColumns([row]: Row[]) {
  // Only columns without a default: terms, code or ends_at may be absent. The first row speaks for
  // its block, and an empty block passes.
  const needed = ['offer_id', 'advertiser_id', 'advertiser_name', 'type', 'title', 'offer_url']
  const missing = row ? needed.filter((column) => !(column in row)) : []
  if (missing.length > 0)
    throw new Error(`This is no feed of offers: it names no ${missing.join(' and no ')}.`)
}

/**
 * The length is checked after cleaning, so a title of nothing but blanks fails the min(1) that
 * follows.
 */
const line = (length: number) => z.string().transform((text) => cleanText(text, length))
/**
 * A missing column and an empty text both end as null.
 */
const optional = (length: number) =>
  line(length)
    .optional()
    .transform((text) => text || null)

/**
 * Ids stay text, as 18 digits are more than a number holds exactly, though they fit a bigint.
 * Without leading zeros, one id can't be two keys in the map. A discount of 12.5 or 100 passes,
 * 100.5 breaks the row. The length tells the two kinds of end apart: "2026-12-24" has ten
 * characters and becomes ends_on, anything longer ends_at, and an empty one neither.
 */
const offerInRow = z
  .object({
    offer_id: z.string().regex(/^[1-9]\d{0,17}$/),
    advertiser_id: z.string().regex(/^[1-9]\d{0,9}$/),
    advertiser_name: line(160).pipe(z.string().min(1)),
    type: z.enum(['voucher', 'promotion']),
    title: line(300).pipe(z.string().min(1)),
    description: line(2_000).default(''),
    terms: optional(4_000),
    code: optional(120),
    discount_percent: z
      .string()
      .regex(/^(\d{1,2}(\.\d+)?|100)?$/)
      .default(''),
    up_to: z.string().default(''),
    /** A day ends in London; a time names its zone. */
    ends_at: z.union([z.literal(''), z.iso.date(), z.iso.datetime({ offset: true })]).default(''),
    offer_url: z.url({ protocol: /^https?$/ }).max(3_000),
  })
  .transform((row) => ({
    id: row.offer_id,
    shop_id: row.advertiser_id,
    retailer: row.advertiser_name,
    type: row.type,
    title: row.title,
    description: row.description,
    terms: row.terms,
    voucher_code: row.code,
    // Some feeds say 0 where they mean none.
    discount_percent: Number(row.discount_percent) || null,
    up_to: /^(yes|true|1)$/i.test(row.up_to),
    ends_on: row.ends_at.length === 10 ? row.ends_at : null,
    ends_at: row.ends_at.length > 10 ? row.ends_at : null,
    page: row.offer_url,
    page_key: normaliseDuplicateUrl(row.offer_url),
  }))

/**
 * The insert finds these fields by name: one renamed only here would arrive as null, without an
 * error.
 */
type FeedOffer = z.infer<typeof offerInRow>

/**
 * Those of a feed that was cut are added to what is there, and the answer is null. So are those that would take half of
 * all current offers away at once: that is a mistake.
 */
const replaceAll = (database: Database, offers: FeedOffer[], isCut: boolean, moment: Date) =>
  database.asServer(async (query) => {
    // Sorted as numbers, since as text 10 would come before 9. Transactions that lock the same
    // rows in one order don't block each other in a circle.
    await nameShops(
      query,
      offers.toSorted((a, b) => Number(a.shop_id) - Number(b.shop_id)),
    )
    // Also true of an empty list. For real offers, made-up ones don't count as current, so even a
    // small first feed can replace the sample.
    const isSample = offers.every(({ page }) => madeUp.test(page))
    const [there] = await query<{ current: number }>(
      `select count(*)::int as current from offers
       where (ends_at is null or ends_at > $1) and ($2 or page !~ $3)`,
      [moment.toISOString(), isSample, madeUp.source],
    )
    // With 100 current offers, 50 are enough and 49 aren't. Only the numbers are compared, not
    // which offers they are.
    const isWhole = !isCut && offers.length * 2 >= (there?.current ?? 0)
    // Takes ended offers too, although they weren't counted. With an empty list the condition
    // holds for every row, but that gets here only when nothing is current.
    const gone = isWhole
      ? await query('delete from offers where id <> all ($1) returning id', [offers.map(({ id }) => id)])
      : null
    // The update leaves out added_at, so a known offer keeps its first moment. An ends_on of
    // 2026-12-24 is stored as 23:59:59 of that day in London; without any end, ends_at stays null
    // and the offer counts as current.
    await query(
      `insert into offers (id, shop_id, type, title, description, terms, voucher_code, discount_percent, up_to, ends_at,
         added_at, page, page_key)
       select id, shop_id, type, title, description, terms, voucher_code, discount_percent, up_to,
         -- On that day, as people read it, and not at the first moment of the next.
         coalesce(ends_at, (ends_on + 1)::timestamp at time zone 'Europe/London' - interval '1 second'), $2, page,
         page_key
       from json_to_recordset($1) offer (
         id bigint, shop_id bigint, type text, title text, description text, terms text, voucher_code text,
         discount_percent numeric, up_to boolean, ends_on date, ends_at timestamptz, page text, page_key text)
       on conflict (id) do update set
         (shop_id, type, title, description, terms, voucher_code, discount_percent, up_to, ends_at, page, page_key) = (
           excluded.shop_id, excluded.type, excluded.title, excluded.description, excluded.terms, excluded.voucher_code,
           excluded.discount_percent, excluded.up_to, excluded.ends_at, excluded.page, excluded.page_key)`,
      [JSON.stringify(offers), moment.toISOString()],
    )
    return gone ? gone.length : null
  })
