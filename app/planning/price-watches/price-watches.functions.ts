import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import {
  endWatch,
  freshPricesOf,
  startWatch,
  stateOfWatch,
  verifiedPriceAt,
  watchesOf,
} from './price-watches.server'

const gift = z.object({ itemId: z.uuid() })

/** Fresh prices for many gifts at once. A gift whose product isn't known has none. */
export const getFreshVerifiedGiftPrices = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ itemIds: z.array(z.uuid()).max(20_000) }))
  .handler(({ data, context }) => freshPricesOf(data.itemIds, context.caller))

/** What is known of the price behind a product link; null when nothing is. */
export const checkVerifiedProductPrice = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ productUrl: z.string().max(4096) }))
  .handler(({ data }) => verifiedPriceAt(data.productUrl))

export const listPriceWatches = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => watchesOf(context.caller))

export const getPriceWatchState = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(gift)
  .handler(({ data, context }) => stateOfWatch(data.itemId, context.caller))

/** Watches a gift from its present price on. */
export const enablePriceWatch = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(gift)
  .handler(({ data, context }) => startWatch(data.itemId, context.caller))

export const disablePriceWatch = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(gift)
  .handler(({ data, context }) => endWatch(data.itemId, context.caller))
