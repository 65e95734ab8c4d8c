import { createServerFn } from '@tanstack/react-start'
import { openFnMiddleware } from '~/app/core/server-fn-middleware'
import { publicDeals } from './public-deals.server'

/** The best current offers, for everybody. */
export const getPublicGiftDeals = createServerFn({ method: 'GET' })
  .middleware([openFnMiddleware])
  .handler(() => publicDeals())
