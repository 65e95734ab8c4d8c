import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { cleanUp, signedUrlOf } from './photo-files.server'
import { parseReceiptPhotoReference } from './photo-reference'

/** An address that shows a receipt for some minutes, to everybody who sees its gift and to whoever added it. */
export const getReceiptPhotoSignedUrl = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ itemId: z.string().nullable(), reference: z.string() }))
  .handler(({ data, context }) => signedUrlOf(parseReceiptPhotoReference(data.reference), context.caller))

/** Deletes a receipt unless a saved gift carries it. */
export const cleanupReceiptPhotoIfUnused = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ reference: z.string() }))
  .handler(({ data, context }) => cleanUp(parseReceiptPhotoReference(data.reference), context.caller))
