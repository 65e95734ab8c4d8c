import { z } from 'zod'
import { asCaller } from '~/server/database/as-caller'
import { service } from '~/server/service'
import type { ShareAccessControls, SharingOutcome } from './share-access'

/** What is shared read-only. A wishlist goes by the id of its owner, an occasion by its own. */
type Viewed = 'wishlist' | 'occasion'

export interface Caller {
  userId: string
}

/** Who can look at something of the caller's, and which links to it nobody has used yet. */
export const viewersOfMine = (kind: Viewed, sharedId: string, caller: Caller) =>
  ask<ShareAccessControls>(caller, 'access.viewers_of_mine($1, $2)', kind, sharedId)

/** Ends what somebody can look at, for the owner or for themselves. It may have ended before. */
export async function endViewing(
  kind: Viewed,
  sharedId: string,
  viewerUserId: string,
  caller: Caller,
): Promise<SharingOutcome> {
  if (isId(sharedId) && isId(viewerUserId))
    await ask(caller, 'access.end_viewing($1, $2, $3)', kind, sharedId, viewerUserId)
  return { ok: true }
}

export async function cancelViewingLink(
  kind: Viewed,
  inviteId: string,
  caller: Caller,
): Promise<SharingOutcome> {
  const isCancelled =
    isId(inviteId) && (await ask<boolean>(caller, 'access.cancel_viewing_link($1, $2)', kind, inviteId))
  return isCancelled ? { ok: true } : { ok: false, error: 'This link was used or cancelled already.' }
}

/** An id from an address may be anything: what isn't one names nothing. */
export const isId = (text: string) => z.uuid().safeParse(text).success

/** The one answer of a function of the database, asked with the caller's own rights. */
export async function ask<Answer>(caller: Caller, call: string, ...values: unknown[]): Promise<Answer> {
  const { database } = await service()
  const [row] = await asCaller(database, caller.userId, (query) =>
    query<{ answer: Answer }>(`select ${call} as answer`, values),
  )
  if (!row) throw new Error('The database answered nothing.')
  return row.answer
}
