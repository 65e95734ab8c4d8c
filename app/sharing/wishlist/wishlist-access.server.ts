import { z } from 'zod'
import { asCaller } from '~/server/database/as-caller'
import { service } from '~/server/service'
import type { ShareAccessControls, SharingOutcome } from '../access/share-access'

type Caller = { userId: string }

export async function accessToMyWishlist(caller: Caller): Promise<ShareAccessControls> {
  const { database } = await service()
  const [answer] = await asCaller(database, caller.userId, (query) =>
    query<{ access: ShareAccessControls }>('select access.viewers_of_my_wishlist() as access'),
  )
  return answer?.access ?? {}
}

/** Ends somebody's access to a wishlist, for the owner or for themselves. It may have ended before. */
export async function endAccess(
  ownerUserId: string,
  viewerUserId: string,
  caller: Caller,
): Promise<SharingOutcome> {
  if (!isId(ownerUserId) || !isId(viewerUserId)) return { ok: true }
  const { database } = await service()
  await asCaller(database, caller.userId, (query) =>
    query('select access.end_wishlist_access($1, $2)', [ownerUserId, viewerUserId]),
  )
  return { ok: true }
}

export async function cancelLink(inviteId: string, caller: Caller): Promise<SharingOutcome> {
  const { database } = await service()
  const [answer] = isId(inviteId)
    ? await asCaller(database, caller.userId, (query) =>
        query<{ cancelled: boolean }>('select access.cancel_wishlist_link($1) as cancelled', [inviteId]),
      )
    : []
  if (answer?.cancelled) return { ok: true }
  return { ok: false, error: 'This link was used or cancelled already.' }
}

export const isId = (text: string) => z.uuid().safeParse(text).success
