import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { readShoppingPreferences, storeShoppingPreferences } from './shopping-preferences.server'

export const getShoppingPreferences = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => readShoppingPreferences(context.caller))

const retailers = z.array(z.string().max(1_000)).max(1_000)

/** Answers the preferences as they are stored now: a list that is full takes no more. */
export const saveShoppingPreferences = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ retailerAvoidances: retailers, before: retailers }))
  .handler(({ data, context }) => storeShoppingPreferences(data, context.caller))
