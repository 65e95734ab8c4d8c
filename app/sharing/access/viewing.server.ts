import { ask, type Caller, isId } from './ask.server'
import type { ShareAccessControls, SharingOutcome } from './share-access'

/** What is shared read-only. A wishlist goes by the id of its owner, an occasion by its own. */
type Viewed = 'wishlist' | 'occasion'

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
