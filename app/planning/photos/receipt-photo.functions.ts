import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { cleanUp, manyReferences, signedUrlsOf } from './photo-files.server'
import { parseReceiptPhotoReference } from './photo-reference'

/** Addresses that show receipts for some minutes, to everybody who sees their gift and to whoever added them. */
export const getReceiptPhotoSignedUrls = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ references: manyReferences }))
  .handler(({ data, context }) => signedUrlsOf(data.references, parseReceiptPhotoReference, context.caller))

/** Deletes a receipt unless a saved gift carries it. */
export const cleanupReceiptPhotoIfUnused = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ reference: z.string() }))
  .handler(({ data, context }) => cleanUp(parseReceiptPhotoReference(data.reference), context.caller))
