/*
 * Takes a privacy request through the open middleware, checks its shape and passes it to
 * takePrivacyRequest.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { openFnMiddleware } from '~/app/core/server-fn-middleware'
import { takePrivacyRequest } from './privacy-requests.server'

/**
 * A rough upper bound; privacyRequest holds the narrower limits.
 */
const text = z.string().max(10_000)

export const submitPrivacyRequest = createServerFn({ method: 'POST' })
  .middleware([openFnMiddleware])
  .validator(z.object({ email: text, message: text, website: text }))
  .handler(({ data }) => takePrivacyRequest(data))
