/*
 * Reads, starts and ends price watches. Gifts are read first with the caller's rights, then
 * products, prices and watches in a separate step with the server's. What ties the two together is
 * the product key worked out from a gift's links, which is looked up in a map of checked prices.
 * Queries on watches name the user id themselves, because the server's rights don't narrow them to
 * the caller. The states and lists handed back get their price fields from one shared comparison
 * with the baseline.
 */
import { wholePence } from '~/app/core/money/whole-pence'
import { asCaller } from '~/server/database/as-caller'
import type { Query } from '~/server/database/database'
import { type CheckedPrice, checkedPrices, priceHistory } from '~/server/products/checked-prices'
import { service } from '~/server/service'
import type { Item } from '../records'
import type {
  PriceFreshness,
  PriceWatch,
  PriceWatchChangeResult,
  PriceWatchState,
  VerifiedGiftPriceMap,
  VerifiedPrice,
} from './price-watch'
import { productKey, productKeyOf } from './product-page'

interface Caller {
  userId: string
}

type Gift = Pick<
  Item,
  | 'id'
  | 'name'
  | 'status'
  | 'actual_price'
  | 'is_extra_expense'
  | 'retailer_url'
  | 'source_url'
  | 'occasion'
  | 'occasion_year'
> & { occasion_name: string | null; recipient_names: string[] }

/** Gifts are read with the caller's rights, so those kept from them are as good as gone. */
async function giftsSeen(ids: string[], { userId }: Caller) {
  // The items are used twice, once to gather recipient names in their stored order and once for
  // the rows themselves. The left joins keep gifts that have no recipients or no occasion: the
  // first get an empty array of names, the second a null occasion name.
  const { database } = await service()
  return asCaller(database, userId, (query) =>
    query<Gift>(
      `with gifts as materialized (
         select * from api.items where id = any ($1)
       ), people as (
         select gifts.id, array_agg(person.name order by place) as names
         from gifts
         cross join json_array_elements(item_recipients) with ordinality recipient (of_gift, place)
         join api.rooms person on person.id = (of_gift->>'room_id')::uuid
         group by gifts.id
       )
       select gift.id, gift.name, gift.status, gift.actual_price::float8, gift.is_extra_expense, gift.retailer_url,
         gift.source_url, gift.occasion, gift.occasion_year, party.name as occasion_name,
         coalesce(people.names, '{}') as recipient_names
       from gifts gift
       left join people using (id)
       left join api.upcoming_occasions party on party.id = gift.upcoming_occasion_id`,
      [ids],
    ),
  )
}

/** By these a gift is found in shops: pages ask for thousands at once. */
async function linksSeen(ids: string[], { userId }: Caller) {
  // Leaves out the recipients and occasions that giftsSeen joins, since the product key needs just
  // the two links.
  const { database } = await service()
  return asCaller(database, userId, (query) =>
    query<Pick<Item, 'id' | 'retailer_url' | 'source_url'>>(
      'select id, retailer_url, source_url from api.items where id = any ($1)',
      [ids],
    ),
  )
}

/** Products and watches are read with the server's. */
async function asServer<T>(work: (query: Query) => Promise<T>) {
  const { database } = await service()
  return database.asServer(work)
}

/**
 * Gifts without a fresh price are left out of the map rather than set to null, so a missing id can
 * mean no link, no known price or a stale one.
 */
export async function freshPricesOf(itemIds: string[], caller: Caller): Promise<VerifiedGiftPriceMap> {
  const gifts = await linksSeen(itemIds, caller)
  // The empty array makes flatMap drop gifts that have no product key.
  const keys = gifts.flatMap((gift) => productKeyOf(gift) ?? [])
  const prices = await asServer((query) => checkedPrices(query, keys))
  return Object.fromEntries(
    gifts.flatMap((gift) => {
      const price = prices.get(productKeyOf(gift) ?? '')
      return price?.is_fresh ? [[gift.id, price.price]] : []
    }),
  )
}

export async function verifiedPriceAt(productUrl: string): Promise<VerifiedPrice | null> {
  const key = productKey(productUrl)
  return asServer(async (query) => {
    const price = (await checkedPrices(query, [key])).get(key)
    if (!price) return null
    // There may be no history. The lowest price then falls back to the present one, so
    // currentIsLowestObserved is true while historyComplete is false: the two have to be read
    // together.
    const history = await priceHistory(query, price.id)
    const previousPrice = history?.previous ?? null
    // The sign gives the direction and is dropped from changeAmount: going from 12 to 10 gives -2,
    // so 'down' and 2. Without a previous price the movement is 'none' and the amount null, which
    // tells it apart from a price that stayed the same, where the amount is 0.
    const change = previousPrice === null ? 0 : wholePence(price.price - previousPrice)
    return {
      freshness: freshnessOf(price),
      currentPrice: price.price,
      previousPrice,
      movement: change < 0 ? 'down' : change > 0 ? 'up' : 'none',
      changeAmount: previousPrice === null ? null : Math.abs(change),
      retailer: price.retailer,
      checkedAt: price.checked_at,
      historyComplete: history?.is_long ?? false,
      currentIsLowestObserved: price.price <= (history?.lowest ?? price.price),
    }
  })
}

interface Watch {
  item_id: string
  retailer: string
  baseline_price: number
  bought_price: number | null
  created_at: string
}

/**
 * Without an itemId the second condition lets through every watch of the user, newest first, with
 * the item id settling ties. The casts to float8 are there to get amounts as numbers, and to_json
 * turns the time into ISO text.
 */
const watches = (query: Query, { userId }: Caller, itemId?: string) =>
  query<Watch>(
    `select item_id, shops.name as retailer, baseline_price::float8, bought_price::float8,
       to_json(created_at)#>>'{}' as created_at
     from price_watches
     join products on products.id = product_id
     join shops on shops.id = shop_id
     where user_id = $1 and ($2::uuid is null or item_id = $2)
     order by price_watches.created_at desc, item_id`,
    [userId, itemId],
  )

/**
 * The watches are read first, because their item ids decide which gifts to ask for, and the gifts'
 * links in turn decide which prices.
 */
export async function watchesOf(caller: Caller): Promise<PriceWatch[]> {
  const mine = await asServer((query) => watches(query, caller))
  const ids = mine.map(({ item_id }) => item_id)
  const gifts = new Map((await giftsSeen(ids, caller)).map((gift) => [gift.id, gift]))
  const keys = [...gifts.values()].flatMap((gift) => productKeyOf(gift) ?? [])
  const prices = await asServer((query) => checkedPrices(query, keys))
  // Goes through the watches rather than the gifts, so the list keeps the order of the watches
  // query.
  return mine.flatMap((watch) => {
    const gift = gifts.get(watch.item_id)
    // A watch can outlast the caller's sight of its gift, or the gift can have become an extra
    // expense. Such a watch is skipped here but not deleted.
    if (!gift || gift.is_extra_expense) return []
    // A bought gift is compared by what it cost, so later changes in the shop no longer move it:
    // watched at 20 and bought for 18, it stays 2 lower.
    const price =
      gift.status === 'bought' ? priceWhenBought(gift, watch) : prices.get(productKeyOf(gift) ?? '')
    return [
      {
        itemId: gift.id,
        itemName: gift.name,
        itemStatus: gift.status,
        baselinePrice: watch.baseline_price,
        ...compared(watch.baseline_price, price),
        retailerName: price?.retailer ?? watch.retailer,
        createdAt: watch.created_at,
        occasion: gift.occasion,
        occasionName: gift.occasion_name,
        occasionYear: gift.occasion_year,
        recipientNames: gift.recipient_names,
      },
    ]
  })
}

/** What was paid, or else what the shop asked that day. */
function priceWhenBought({ actual_price }: Gift, { bought_price, retailer }: Watch) {
  // Only null falls through to the next price, so a gift that cost 0 keeps that 0.
  const price = actual_price ?? bought_price
  // Marked fresh although no check time is known: freshnessOf looks at is_fresh first, so the
  // price comes out as 'fresh' and not 'unknown'. With neither price known, undefined leads to a
  // null current price.
  return price === null ? undefined : { price, retailer, checked_at: null, is_fresh: true }
}

export async function stateOfWatch(itemId: string, caller: Caller): Promise<PriceWatchState> {
  const [gift] = await giftsSeen([itemId], caller)
  return asServer(async (query) => {
    // The watches are queried only for a gift that is seen and still to buy, so the resting watch
    // of a bought gift is reported as not watched, although watchesOf still lists it.
    const [watch] = gift && canBeWatched(gift) ? await watches(query, caller, itemId) : []
    // Without a price the baseline isn't used, so the 0 has no effect: the result has null
    // amounts, 'unknown' and 'none'.
    if (!gift || !watch) return { watched: false, baselinePrice: null, ...compared(0, undefined) }
    const key = productKeyOf(gift) ?? ''
    const price = (await checkedPrices(query, [key])).get(key)
    const baselinePrice = watch.baseline_price
    return { watched: true, baselinePrice, ...compared(baselinePrice, price) }
  })
}

/** A watch isn't ended when its gift is bought: it rests, and goes on if the gift is to buy again. */
const canBeWatched = (gift: Gift) => gift.status !== 'bought' && !gift.is_extra_expense

export async function startWatch(itemId: string, caller: Caller): Promise<PriceWatchChangeResult> {
  // The checks run from the gift to its price, so the caller is told the first reason that
  // applies, and nothing is written until they have passed.
  const [gift] = await giftsSeen([itemId], caller)
  if (!gift) return { ok: false, error: 'This gift is no longer on your list.' }
  if (!canBeWatched(gift)) return { ok: false, error: 'Only gifts that are still to buy can be watched.' }
  const key = productKeyOf(gift) ?? ''
  return asServer(async (query) => {
    const price = (await checkedPrices(query, [key])).get(key)
    // The price found here becomes the baseline for later comparisons, so a stale one is refused
    // just like a missing one.
    if (!price?.is_fresh) return { ok: false, error: 'There is no current verified price for this gift.' }
    // Pressed twice, it goes on from the price of the first time.
    await query(
      `insert into price_watches (user_id, item_id, product_id, baseline_price) values ($1, $2, $3, $4)
       on conflict do nothing`,
      [caller.userId, itemId, price.id, price.price],
    )
    return { ok: true }
  })
}

/**
 * Ending a watch that doesn't exist succeeds too, so pressing twice does no harm. The gift isn't
 * looked up, so a watch can still be ended once its gift is bought or out of the caller's sight.
 */
export async function endWatch(itemId: string, { userId }: Caller): Promise<PriceWatchChangeResult> {
  await asServer((query) =>
    query('delete from price_watches where user_id = $1 and item_id = $2', [userId, itemId]),
  )
  return { ok: true }
}

/**
 * Narrow enough that the price priceWhenBought puts together fits as well as a checked one from
 * the database.
 */
type Price = Pick<CheckedPrice, 'price' | 'checked_at' | 'is_fresh'>

/**
 * Takes the baseline from the price: 12 at the start and 10 now gives -2, so 'lower' with a
 * difference of 2. Without a price the difference is null, while an unchanged price gives 0; both
 * have the movement 'none'.
 */
function compared(baseline: number, price: Price | undefined) {
  const change = price ? wholePence(price.price - baseline) : 0
  return {
    currentPrice: price?.price ?? null,
    currentFreshness: freshnessOf(price),
    difference: price ? Math.abs(change) : null,
    movement: change < 0 ? ('lower' as const) : change > 0 ? ('higher' as const) : ('none' as const),
  }
}

/**
 * A price that isn't fresh is 'stale' if its check time is known. Without that time, or without a
 * price, it is 'unknown'.
 */
const freshnessOf = (price: Price | undefined): PriceFreshness =>
  price?.is_fresh ? 'fresh' : price?.checked_at ? 'stale' : 'unknown'
