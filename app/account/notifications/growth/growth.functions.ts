/*
 * Lets the browser fetch the growth snapshot; growthFor turns away callers who aren't the owner.
 */
import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { growthFor } from './growth.server'

export const getOwnerGrowthSnapshot = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => growthFor(context.caller))
