/*
 * Lets one account share its wishlist by link, and another open that link, look at the list, buy a
 * wish from it and mark the copy as wrapped. The caller is handed on to a named database call or
 * to the invitation code. Apart from the plain list of shares, the answer becomes a result with
 * ok, so an expected refusal comes back as a value and not as an exception. The token that
 * shareMine returns is what open takes, and the ownerUserId that open returns is what show and buy
 * ask for.
 */
import { randomUUID } from 'node:crypto'
import { ask, type Caller } from '~/server/ask'
import { isId } from '../access/is-id'
import type { SharingOutcome } from '../access/share-access'
import { withPhotoAddresses } from '../access/shared-photos.server'
import { whyUnopened } from '../access/unopened-link'
import { newInvitationToken, takeInvitation } from '../invitations/invitations.server'
import type {
  SharedPersonalWishlist,
  SharedWishlistItem,
  SharedWishlistSummary,
  WishlistImport,
} from './shared-wishlist'

declare module '~/server/database/call' {
  // Ties the names of these two calls to the shape of their answers, so that ask is typed by the
  // name it is given. A change to what the database returns has to be made here too, because
  // nothing in this code checks it at run time.
  interface Answers {
    'access.wishlists_shared_with_me': SharedWishlistSummary[]
    'access.shared_wishlist': Shown | null
  }
}

/** Makes a link by which one account can look at the caller's wishlist. */
export async function shareMine(
  caller: Caller,
): Promise<SharingOutcome & { token?: string; expiresAt?: string }> {
  const token = newInvitationToken()
  const made = await ask(caller, 'access.share_my_wishlist', { _token: token })
  // The answer is both the sign of success and the expiry time that is passed on. The token counts
  // for nothing until this call has accepted it, so it is returned only after this check.
  if (!made) return { ok: false, error: 'Sharing a wishlist needs a registered Tovera account.' }
  return { ok: true, token, expiresAt: made }
}

/** Gives the caller the access that a link offers. */
export async function open(
  token: string,
  caller: Caller,
): Promise<SharingOutcome & { ownerUserId?: string }> {
  const { outcome, ownerUserId } = await takeInvitation('wishlist', token, caller)
  // whyUnopened gives a finished refusal or nothing, so success is reached only when it finds no
  // reason to refuse.
  return whyUnopened(outcome, 'wishlist') ?? { ok: true, ownerUserId }
}

export const sharedWithMe = (caller: Caller) => ask(caller, 'access.wishlists_shared_with_me')

interface Shown {
  ownerLabel: string
  items: (SharedWishlistItem & { photoId: string | null })[]
}

/** Somebody's wishlist as the caller may see it, if they may. */
export async function show(ownerUserId: string, caller: Caller): Promise<SharedPersonalWishlist> {
  // The id is checked first, so a malformed one never reaches the database. It leaves false here
  // where a missing share leaves null, and both take the same way out below, which does not tell
  // the reader which it was.
  const shown =
    isId(ownerUserId) && (await ask(caller, 'access.shared_wishlist', { _owner_user_id: ownerUserId }))
  if (!shown) {
    // Owners who try their own link get a pointer to My Wishlist instead of the words about a
    // removed share.
    const isOwn = ownerUserId === caller.userId
    return {
      ok: false,
      error: isOwn ? 'This is how others see your wishlist. You find it in My Wishlist.' : noAccess,
    }
  }
  return { ok: true, ownerLabel: shown.ownerLabel, items: await withPhotoAddresses(shown.items) }
}

const noAccess = 'The share may have been removed or opened with a different account.'

interface Purchase {
  ownerUserId: string
  wishlistItemId: string
  householdId: string
  roomId: string
  occasion: string
  occasionYear: number
  allowDuplicate: boolean
  copyId?: string
}

/** Adds a wish to the caller's own plans as a gift they have bought, seen by nobody else. */
export async function buy(wish: Purchase, caller: Caller): Promise<WishlistImport> {
  // A caller that may send the same purchase twice should pass its own copyId, since without one
  // each call makes a new UUID and two attempts carry different ids.
  const outcome = await ask(caller, 'access.buy_wish', {
    _owner_user_id: wish.ownerUserId,
    _wish_id: wish.wishlistItemId,
    _household_id: wish.householdId,
    _room_id: wish.roomId,
    _occasion: wish.occasion,
    _occasion_year: wish.occasionYear,
    _another: wish.allowDuplicate,
    _copy_id: wish.copyId ?? randomUUID(),
  })
  if (outcome === 'ok') return { ok: true }
  // These two go back as a code without a text, so the caller can tell them apart and choose its
  // own answer to each.
  if (outcome === 'claimed' || outcome === 'already_yours') return { ok: false, code: outcome }
  return { ok: false, error: unbought[outcome ?? ''] }
}

const unbought: Record<string, string> = {
  no_access: 'You have no access to this wishlist any more.',
  gone: 'This wish is not on the wishlist any more.',
  no_person: 'The person you chose is not on your list any more.',
}

/** Says of the caller's own copy of a wish whether it is wrapped. */
export async function wrap(
  wishId: string,
  wrapped: boolean,
  caller: Caller,
): Promise<SharingOutcome & { wrapped?: boolean }> {
  const stored = await ask(caller, 'access.wrap_my_copy', { _wish_id: wishId, _wrapped: wrapped })
  // Compared with null and not by truthiness, because false is a good answer: unwrapping a copy
  // stores false and must return ok with wrapped false.
  if (stored === null)
    return { ok: false, error: 'Your copy of this gift is not in your Bought list any more.' }
  return { ok: true, wrapped: stored }
}
