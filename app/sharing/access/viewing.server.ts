import { ask, type Caller } from '~/server/ask'
import { isId } from './is-id'
import type { ShareAccessControls, SharingOutcome } from './share-access'

declare module '~/server/database/call' {
  interface Answers {
    'access.viewers_of_mine': ShareAccessControls
  }
}

/** What is shared read-only. A wishlist goes by the id of its owner, an occasion by its own. */
type Viewed = 'wishlist' | 'occasion'

/** Who can look at something of the caller's, and which links to it nobody has used yet. */
export const viewersOfMine = (kind: Viewed, sharedId: string, caller: Caller) =>
  ask(caller, 'access.viewers_of_mine', { _kind: kind, _shared_id: sharedId })

/** Ends what somebody can look at, for the owner or for themselves. It may have ended before. */
export async function endViewing(
  kind: Viewed,
  sharedId: string,
  viewerUserId: string,
  caller: Caller,
): Promise<SharingOutcome> {
  if (isId(sharedId) && isId(viewerUserId))
    await ask(caller, 'access.end_viewing', {
      _kind: kind,
      _shared_id: sharedId,
      _viewer_user_id: viewerUserId,
    })
  return { ok: true }
}

export async function cancelViewingLink(
  kind: Viewed,
  inviteId: string,
  caller: Caller,
): Promise<SharingOutcome> {
  const isCancelled =
    isId(inviteId) && (await ask(caller, 'access.cancel_viewing_link', { _kind: kind, _share_id: inviteId }))
  return isCancelled ? { ok: true } : { ok: false, error: 'This link was used or cancelled already.' }
}
