import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { cleanUp, signedUrlOf } from './photo-files.server'
import { parseGiftPhotoReference } from './photo-reference'

/** An address that shows a photo for some minutes, to everybody who sees its gift and to whoever added it. */
export const getGiftPhotoSignedUrl = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ itemId: z.string().nullable(), reference: z.string() }))
  .handler(({ data, context }) => signedUrlOf(parseGiftPhotoReference(data.reference), context.caller))

/** Deletes a photo unless a saved gift carries it. */
export const cleanupGiftPhotoIfUnused = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ reference: z.string() }))
  .handler(({ data, context }) => cleanUp(parseGiftPhotoReference(data.reference), context.caller))
