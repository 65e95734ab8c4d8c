/*
 * Offers two GET server functions that both end in answerWithOffers: without an id it answers for
 * all shops, and with one, checked before the handler runs, for that shop alone.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { answerWithOffers } from './offers.server'

export const getCurrentAwinOffers = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .handler(() => answerWithOffers())

/** The offers of one shop. */
export const getAwinShopOffers = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ advertiserId: z.string().regex(/^[1-9]\d{0,9}$/) }))
  .handler(({ data }) => answerWithOffers(data.advertiserId))
