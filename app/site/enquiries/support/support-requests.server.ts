/*
 * Takes support requests from a public form, and lets those who answer them list them and change
 * their status. A new request goes through `takeEnquiry`, which checks it, counts the attempt and
 * stores it as the server. Listing and changing go through `asCaller` with the caller's user id
 * instead, and both give back records of one shape.
 */
import { z } from 'zod'
import { ask, type Caller } from '~/server/ask'
import { asCaller } from '~/server/database/as-caller'
import { refusal } from '~/server/http/refusal'
import { service } from '~/server/service'
import { replyAddress, takeEnquiry } from '../take-enquiry.server'
import { SUPPORT_CATEGORIES, type SupportRequest, type SupportStatus } from './support-request'

/**
 * Trimming comes before the length checks, so ten spaces are no message. `Object.hasOwn` accepts
 * only the object's own keys: `toString` is no category.
 */
const supportRequest = z.object({
  email: replyAddress,
  category: z.string().refine((category) => Object.hasOwn(SUPPORT_CATEGORIES, category)),
  subject: z.string().trim().min(3).max(120),
  message: z.string().trim().min(10).max(3000),
})

interface Given {
  email: string
  category: string
  subject: string
  message: string
  website: string
}

/** One that is sent again, as its answer got lost, is there once. After it was settled, it is a new one. */
export const takeSupportRequest = (given: Given) =>
  takeEnquiry(given, supportRequest, (query, { email, category, subject, message }) =>
    query(
      `insert into support_requests (email, category, subject, message)
       select $1, $2, $3, $4 where not exists (
         select from support_requests
         where email = $1 and (subject, message) = ($3, $4) and status not in ('resolved', 'closed')
           and created_at > now() - interval '1 day')`,
      [email, category, subject, message],
    ),
  )

/**
 * Anything but a plain `true` counts as no.
 */
export const mayAnswerSupport = async (caller: Caller) => (await ask(caller, 'access.is_support')) === true

export async function listRequests(caller: Caller) {
  if (!(await mayAnswerSupport(caller))) throw refusal('42501')
  // The newest 100 are read. `id` settles the order of requests with the same time.
  const rows = await asCaller((await service()).database, caller.userId, (query) =>
    query<{ request: SupportRequest }>(
      `select ${requestRecord} as request from support_requests order by created_at desc, id limit 100`,
    ),
  )
  return rows.map(({ request }) => request)
}

export async function setRequestStatus(
  { id, status }: { id: string; status: SupportStatus },
  caller: Caller,
) {
  const [row] = await asCaller((await service()).database, caller.userId, (query) =>
    query<{ request: SupportRequest }>(
      `update support_requests set status = $2 where id = $1 returning ${requestRecord} as request`,
      [id, status],
    ),
  )
  // An id that matches no row ends here, as the update then returns nothing.
  if (!row) throw refusal('42501')
  return row.request
}

/**
 * Both queries share it, so a changed request can take the place of the listed one. A new field of
 * `SupportRequest` has to be added here by hand: the type given to `query` doesn't check the SQL.
 */
const requestRecord = `json_build_object('id', id, 'email', email, 'category', category, 'subject', subject,
  'message', message, 'status', status, 'createdAt', created_at)`
