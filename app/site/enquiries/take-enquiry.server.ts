import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { emailAddress } from '~/app/core/text/email-address'
import { countAttempt } from '~/server/auth/attempts'
import type { Query } from '~/server/database/database'
import { service } from '~/server/service'
import type { EnquiryAnswer } from './enquiry'

/** The address for a reply, as it is compared with those of accounts. */
export const replyAddress = z.string().trim().toLowerCase().regex(emailAddress).max(254)

/**
 * Stores what somebody wrote in a public form. People never see its field `website`, so what fills it in is a robot, or
 * a browser that means well: neither is told that something was stored.
 */
export async function takeEnquiry<Schema extends z.ZodType<{ email: string }>>(
  given: { website: string },
  schema: Schema,
  store: (query: Query, enquiry: z.output<Schema>) => Promise<unknown>,
): Promise<EnquiryAnswer> {
  if (given.website) return { ok: false, error: 'A hidden field was filled in.' }
  const entry = schema.safeParse(given)
  if (!entry.success) return { ok: false, error: 'Something is missing, or too long.' }
  const tovera = await service()
  await countAttempt(getRequest(), tovera, 'enquiry', entry.data.email)
  await tovera.database.asServer((query) => store(query, entry.data))
  return { ok: true }
}
