import { queryOptions } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'
import { newId } from '~/app/core/new-id'
import { rememberShareReferral } from '~/app/core/telemetry/analytics/sign-ups'
import { trackEvent } from '~/app/core/telemetry/analytics/track-event'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    manage_shared_list: SharedGiftListState
    get_shared_list: PublicSharedGiftList
    claim_shared_gift: unknown
  }
}

type SharedListAction = 'get' | 'save' | 'stop' | 'regenerate'

/** One person's family link, as the household's owner sees it. */
export interface SharedGiftListState {
  exists: boolean
  active: boolean
  /** No link opens while somebody is kept from a member of the household. */
  restricted: boolean
  token: string | null
  item_ids: string[]
  /** Their gifts that no link shows, as they are for somebody else, too, who is kept secret. */
  secret_item_ids: string[]
  public_url?: string
}

/** What everybody sees who has the link. */
interface PublicSharedGiftList {
  recipient_name: string | null
  gifts: PublicSharedGift[]
  purchased_count: number
}

export interface PublicSharedGift {
  id: string
  name: string
  image: string | null
  retailer_name: string | null
  brand: string | null
  price: number | null
  price_ex_vat: boolean
  quantity: number
  selected_options: Record<string, unknown> | null
  retailer_url: string | null
}

/** Reads or changes a family link. `trackCreated` is for the first save of one. */
export async function manageSharedList(
  action: SharedListAction,
  roomId: string,
  itemIds?: string[],
  options: { householdId?: string; trackCreated?: boolean } = {},
): Promise<SharedGiftListState> {
  const state = await call('manage_shared_list', {
    _action: action,
    _room_id: roomId,
    _item_ids: itemIds ?? null,
  })
  if (action === 'save' && options.trackCreated) {
    void trackEvent({
      eventName: 'share_created',
      householdId: options.householdId,
      occasion: 'christmas',
      shareType: 'gift_list',
    })
  }
  if (!state.token) return state
  return { ...state, public_url: `${getPublicAppOrigin()}/share/${encodeURIComponent(state.token)}` }
}

export const publicShareQuery = (token: string) =>
  queryOptions({ queryKey: ['public-share', token], queryFn: () => getSharedList(token), retry: false })

async function getSharedList(token: string) {
  const list = await call('get_shared_list', { _token: token })
  const shareRef = await rememberShareReferral(token)
  void trackEvent({
    eventName: 'share_viewed',
    source: 'share',
    page: '/share/:token',
    shareRef,
    onceKey: `share-viewed-${shareRef ?? 'unattributed'}`,
  })
  return list
}

/** Marks a gift as bought. The same claim may be sent again when its answer got lost. */
export const claimSharedGift = (token: string, itemId: string, buyerName: string, claimId = newId()) =>
  call('claim_shared_gift', {
    _token: token,
    _item_id: itemId,
    _buyer_name: buyerName,
    _claim_id: claimId,
  })
