import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { readMyAccountData } from './export-my-account-data.server'

/** Answers the export as JSON text: nobody here looks inside. */
export const exportMyAccountData = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(({ context }) => readMyAccountData(context.caller))
