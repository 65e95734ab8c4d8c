/*
 * Stores privacy requests, lists them and moves them between states in the database. A request has
 * no stored status: requestRecord derives it from closed_at and acknowledged_at, and the pieces of
 * SQL in changes set or clear those two times. Listing and updating return the same record, so the
 * page can treat both alike.
 */
import { z } from 'zod'
import { asCaller } from '~/server/database/as-caller'
import { refusal } from '~/server/http/refusal'
import { insistOnOwner } from '~/server/operators/is-owner'
import { service } from '~/server/service'
import { replyAddress, takeEnquiry } from '../take-enquiry.server'
import type { PrivacyOperationAction, PrivacyRequest } from './privacy-request'

/**
 * Trims before it measures, so ten spaces are not a message. A mark put before the text counts
 * towards the 3000 characters.
 */
const privacyRequest = z.object({ email: replyAddress, message: z.string().trim().min(10).max(3000) })

/** One that is sent again, as its answer got lost, is there once. After it was settled, it is a new one. */
export const takePrivacyRequest = (given: { email: string; message: string; website: string }) =>
  takeEnquiry(given, privacyRequest, (query, { email, message }) =>
    query(
      `insert into privacy_requests (email, message)
       select $1, $2 where not exists (
         select from privacy_requests
         where email = $1 and message = $2 and closed_at is null and created_at > now() - interval '1 day')`,
      [email, message],
    ),
  )

interface Caller {
  userId: string
}

/**
 * Insists on the owner before it touches the database. The id settles the order of requests made
 * at the same moment, and the page's stable sort keeps that order.
 */
export async function listRequests(caller: Caller) {
  await insistOnOwner(caller)
  const rows = await asCaller((await service()).database, caller.userId, (query) =>
    query<{ request: PrivacyRequest }>(
      `select ${requestRecord} as request from privacy_requests order by created_at, id`,
    ),
  )
  return rows.map(({ request }) => request)
}

interface Update {
  id: string
  action: PrivacyOperationAction
  confirmUnrelated: boolean
}

/** Does it once, also when its answer got lost and it is asked for again. */
export async function updateRequest({ id, action, confirmUnrelated }: Update, caller: Caller) {
  // Closing as unrelated needs the flag, and any other action must come without it. So close with
  // confirmUnrelated true is refused, as is close_unrelated with false.
  if (confirmUnrelated !== (action === 'close_unrelated')) throw refusal('request_malformed')
  const [row] = await asCaller((await service()).database, caller.userId, (query) =>
    query<{ request: PrivacyRequest }>(
      `update privacy_requests set ${changes[action]} and id = $1 returning ${requestRecord} as request`,
      [id],
    ),
  )
  // No row came back: the id matched nothing, or the request's state rules the action out, such as
  // acknowledging one that is closed.
  if (!row) throw refusal('P0001')
  return row.request
}

/**
 * Each piece ends in a where clause, since updateRequest goes on with "and id = $1"; that is why
 * two of them say "where true". coalesce keeps the first time when an action is repeated.
 * Reopening clears only closed_at, so a request acknowledged earlier is acknowledged again, not
 * new.
 */
const changes: Record<PrivacyOperationAction, string> = {
  acknowledge: 'acknowledged_at = coalesce(acknowledged_at, now()) where closed_at is null',
  close: 'closed_at = coalesce(closed_at, now()) where true',
  reopen: 'closed_at = null where true',
  close_unrelated: 'closed_at = coalesce(closed_at, now()) where acknowledged_at is null and not complaint',
}

/**
 * Builds the fields of PrivacyRequest. closed_at is looked at first, so a request that is both
 * acknowledged and closed counts as closed.
 */
const requestRecord = `json_build_object('id', id, 'email', email, 'message', message, 'createdAt', created_at,
  'acknowledgedAt', acknowledged_at, 'complaint', complaint, 'status', case
    when closed_at is not null then 'closed' when acknowledged_at is not null then 'acknowledged' else 'new' end)`
