import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { giftsOnScreenshot, preparedJpeg } from './extract-gifts.server'

/** Reads which products a screenshot or receipt names. The picture is not kept. */
export const extractGiftsFromScreenshot = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ imageDataUrl: preparedJpeg }))
  .handler(({ data, context }) => giftsOnScreenshot(data.imageDataUrl, context.caller))
