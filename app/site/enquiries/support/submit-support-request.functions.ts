/*
 * Takes a support request through the open middleware, checks that its five fields are texts of
 * bounded length and passes them to takeSupportRequest.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware } from '~/app/core/server-fn-middleware'
import { takeSupportRequest } from './support-requests.server'

const text = z.string().max(10_000)

export const submitSupportRequest = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(z.object({ email: text, category: text, subject: text, message: text, website: text }))
  .handler(({ data }) => takeSupportRequest(data))
