import { createServerFn } from '@tanstack/react-start'
import { getRequest } from '@tanstack/react-start/server'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { jsonAnswer } from '~/server/http/json-answer'
import { readMyAccountData } from './export-my-account-data.server'

/** Answers the export as it comes from the database: it may be long, and nobody on the way looks inside. */
export const exportMyAccountData = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .handler(async ({ context }) => jsonAnswer(await readMyAccountData(context.caller), getRequest()))
