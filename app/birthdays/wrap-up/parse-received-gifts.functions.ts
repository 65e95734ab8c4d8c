import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { giftsInWordsAbout } from './parse-received-gifts.server'

/** Finds the gifts in somebody's own words about a birthday. Nothing is saved. */
export const parseReceivedGifts = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(z.object({ roomId: z.uuid(), birthdayYear: z.int().min(1900).max(2200), text: z.string() }))
  .handler(({ data, context }) => giftsInWordsAbout(data.roomId, data.text, context.caller))
