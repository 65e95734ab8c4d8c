import { createServerFn } from '@tanstack/react-start'
import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { GIFT_KINDS, MAX_QUERY_LENGTH, MAX_TEMPORARY_INTERESTS } from '../gift-finder/choices'
import { ANIMALS } from '../people/animals'
import { giftConceptsFor } from '../people/gift-concepts.server'
import { recommendedProducts } from './recommendations.server'

const pounds = z.number().min(0).nullish()

/** Products of the catalogue for a search and a budget, 20 at a time. */
export const recommendGiftProductPage = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({
      query: z.string().max(MAX_QUERY_LENGTH),
      budgetMin: pounds,
      budgetMax: pounds,
      /** How many products of this search the page has already. */
      offset: z.int().min(0),
      allowExperiences: z.boolean(),
      ages: z.array(z.int().min(0).max(120)).min(1).max(19).nullish(),
      isUnasked: z.boolean().optional(),
      avoids: z.string().max(25_000).optional(),
      recipient: z.enum(['him', 'her']).nullish(),
      mayBeChild: z.boolean().optional(),
      animal: z.enum(ANIMALS).nullish(),
      occasion: z.enum(['christmas', 'birthday']).optional(),
    }),
  )
  .handler(({ data }) => recommendedProducts(data))

/** Ideas to search for, by a language model. Fails where the settings name none: the page says so in its own words. */
export const recommendGifts = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({
      roomId: z.uuid(),
      occasion: z.enum(['christmas', 'birthday']),
      budgetMax: pounds.default(null),
      age: z.string().max(80).nullable(),
      animal: z.enum(ANIMALS).nullable(),
      childAge: z.int().min(0).max(17).nullable(),
      temporaryInterests: z.array(z.string().max(100)).max(MAX_TEMPORARY_INTERESTS),
      giftTypes: z.array(z.enum(GIFT_KINDS)),
      useAi: z.boolean(),
    }),
  )
  .handler(({ data, context }) => giftConceptsFor(data, getRequest(), context.caller))
