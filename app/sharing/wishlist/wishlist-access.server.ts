/*
 * Reads and ends access to wishlists through access functions in the database, each asked on
 * behalf of the caller.
 */
import { ask, type Caller, isId } from '../access/ask.server'
import type { ShareAccessControls, SharingOutcome } from '../access/share-access'

export const accessToMyWishlist = (caller: Caller) =>
  ask<ShareAccessControls>(caller, 'access.viewers_of_my_wishlist()')

/** Ends somebody's access to a wishlist, for the owner or for themselves. It may have ended before. */
export async function endAccess(
  ownerUserId: string,
  viewerUserId: string,
  caller: Caller,
): Promise<SharingOutcome> {
  // A malformed id can't name any access, so there is nothing to end and the database isn't asked.
  if (!isId(ownerUserId) || !isId(viewerUserId)) return { ok: true }
  await ask(caller, 'access.end_wishlist_access($1, $2)', ownerUserId, viewerUserId)
  return { ok: true }
}

export async function cancelLink(inviteId: string, caller: Caller): Promise<SharingOutcome> {
  // A malformed id gives false without a question and ends in the same refusal as a used link.
  const isCancelled =
    isId(inviteId) && (await ask<boolean>(caller, 'access.cancel_wishlist_link($1)', inviteId))
  if (isCancelled) return { ok: true }
  return { ok: false, error: 'This link was used or cancelled already.' }
}
