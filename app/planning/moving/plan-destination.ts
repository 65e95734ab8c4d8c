import { z } from 'zod'

/** Where a gift can be moved to. */
export type PlanDestination = z.infer<typeof planDestination>

export const planDestination = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('christmas') }),
  z.object({ kind: z.literal('birthday') }),
  z.object({ kind: z.literal('occasion'), occasionId: z.uuid() }),
])
