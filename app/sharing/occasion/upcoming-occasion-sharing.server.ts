import { getRequest } from '@tanstack/react-start/server'
import { ask, type Caller } from '~/server/ask'
import { siteOf } from '~/server/auth/return-address'
import { service } from '~/server/service'
import { isId } from '../access/is-id'
import type { ShareAccessControls, SharingOutcome } from '../access/share-access'
import { withPhotoAddresses } from '../access/shared-photos.server'
import { whyUnopened } from '../access/unopened-link'
import { viewersOfMine } from '../access/viewing.server'
import { newInvitationToken, takeInvitation } from '../invitations/invitations.server'
import type { SharedOccasionGift, SharedOccasionView } from './shared-occasion'

/** Makes a link by which one account can look at an occasion of the caller's household. */
export async function share(
  occasionId: string,
  caller: Caller,
): Promise<SharingOutcome & { shareUrl?: string; expiresAt?: string }> {
  const token = newInvitationToken()
  const made =
    isId(occasionId) && (await ask(caller, 'access.share_occasion', { _id: occasionId, _token: token }))
  if (!made)
    return { ok: false, error: 'Only the household owner can share an occasion, until it is finished.' }
  const { settings } = await service()
  return { ok: true, shareUrl: `${siteOf(getRequest(), settings)}/occasion-invite/${token}`, expiresAt: made }
}

/** Gives the caller the access that a link offers. */
export async function open(token: string, caller: Caller): Promise<SharingOutcome & { occasionId?: string }> {
  const { outcome, occasionId } = await takeInvitation('occasion', token, caller)
  return whyUnopened(outcome, 'occasion') ?? { ok: true, occasionId }
}

/** Who can look at an occasion, for the owner of its household. */
export async function viewersOf(
  occasionId: string,
  caller: Caller,
): Promise<ShareAccessControls & SharingOutcome> {
  const occasion = isId(occasionId) && (await ask(caller, 'access.my_own_occasion', { _id: occasionId }))
  if (!occasion) return { ok: false, error: 'Only the household owner sees who can open an occasion.' }
  return { ...(await viewersOfMine('occasion', occasionId, caller)), ok: true }
}

declare module '~/server/database/call' {
  interface Answers {
    'access.shared_occasion': Shown | null
  }
}

interface Shown {
  occasionName: string
  occasionDate: string | null
  gifts: (SharedOccasionGift & { photoId: string | null })[]
}

/** An occasion as the caller may see it, if they may. */
export async function show(occasionId: string, caller: Caller): Promise<SharedOccasionView> {
  const shown = isId(occasionId) && (await ask(caller, 'access.shared_occasion', { _id: occasionId }))
  // The page says what may have happened.
  if (!shown) return { ok: false }
  return { ok: true, ...shown, gifts: await withPhotoAddresses(shown.gifts) }
}
