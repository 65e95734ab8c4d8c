import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { cleanUp, manyReferences, signedUrlsOf } from './photo-files.server'
import { parseGiftPhotoReference } from './photo-reference'

/** Addresses that show photos for some minutes, to everybody who sees their gift and to whoever added them. */
export const getGiftPhotoSignedUrls = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ references: manyReferences }))
  .handler(({ data, context }) => signedUrlsOf(data.references, parseGiftPhotoReference, context.caller))

/** Deletes a photo unless a saved gift carries it. */
export const cleanupGiftPhotoIfUnused = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ reference: z.string() }))
  .handler(({ data, context }) => cleanUp(parseGiftPhotoReference(data.reference), context.caller))
