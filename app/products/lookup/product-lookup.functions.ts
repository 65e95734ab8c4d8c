import { createServerFn } from '@tanstack/react-start'
import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { enrichGift } from './enrich-gift.server'
import { lookUpProduct, productExtractionRequest } from './look-up-product.server'

/** Reads the page behind a link. Pages ask through `extract-product`, which also works in the phone apps. */
export const extractProduct = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(productExtractionRequest)
  .handler(({ data, context }) => lookUpProduct(data, getRequest(), context.caller))

/** Adds to a saved gift what its link tells and nobody has said yet. */
export const enrichSharedItem = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({
      itemId: z.uuid(),
      sourceUrl: z.string(),
      shareTitle: z.string().default(''),
      shareText: z.string().default(''),
      selections: z.record(z.string(), z.string()).default({}),
      isPictureRefused: z.boolean().default(false),
    }),
  )
  .handler(({ data, context }) => enrichGift(data, getRequest(), context.caller))
