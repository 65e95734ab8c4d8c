import { z } from 'zod'

/** A plan as browsers name it. An id from a page's address may be anything: what isn't one names nothing. */
export const planAddress = z.object({
  householdId: z.string().max(200),
  planKind: z.enum(['christmas', 'birthdays', 'occasion']),
  scopeId: z.string().max(200).nullable(),
})
