/*
 * Sends gift suggestions and gift changes of a shared plan to backend procedures, and reads back
 * suggestions, recipients and revisions. Reads turn the backend's snake_case rows into camelCase
 * objects. Writes that carry typed details pass through namedDetails first, which tidies the
 * retailer and link. Changing or deleting an existing gift takes a revision, so
 * getSharedPlanGiftRevision has to be called before them.
 */
import { call } from '~/app/core/backend/data'
import { addressIn } from '~/app/core/navigation/web-address'
import { newId } from '~/app/core/new-id'
import { refuseExcludedRetailer } from '~/app/planning/saving/save-gift'
import { namedPlan, type PlanAddress } from './plan-address'

/**
 * Merges these procedures into the backend's own table of types, where each name is paired with
 * what it answers. The types are gone at run time, so a wrong one here isn't noticed until a
 * caller reads the result.
 */
declare module '~/app/core/backend/tables' {
  interface Procedures {
    list_plan_collaboration_recipients: { room_id: string; display_name: string }[]
    get_plan_gift_suggestions: { suggestions: SuggestionRow[] }
    submit_plan_gift_suggestion: string
    add_shared_plan_gift: string
    review_plan_gift_suggestion: null
    get_shared_plan_gift_revision: string
    edit_shared_plan_gift: null
    correct_shared_plan_gift_status: null
    delete_shared_plan_gift: boolean
  }
}

/**
 * The row as it travels; fetchPlanGiftSuggestions must map each field by hand, so a new one needs
 * adding here, in PlanGiftSuggestion and in that mapping.
 */
interface SuggestionRow {
  id: string
  recipient_room_id: string
  recipient_name: string
  name: string
  planned_price: number | null
  retailer_name: string | null
  retailer_url: string | null
  suggested_by_user_id: string
  suggested_by_label: string
  created_at: string
}

/** Somebody in a plan whom I can add or suggest gifts for. */
export interface CollaborationRecipient {
  roomId: string
  displayName: string
}

/** A gift that somebody proposes. It counts nowhere until an editor accepts it. */
export interface PlanGiftSuggestion {
  id: string
  recipientRoomId: string
  recipientName: string
  name: string
  plannedPrice: number | null
  retailerName: string | null
  retailerUrl: string | null
  suggestedByUserId: string
  suggestedByLabel: string
  createdAt: string
}

export async function listCollaborationRecipients(address: PlanAddress): Promise<CollaborationRecipient[]> {
  const people = await call('list_plan_collaboration_recipients', namedPlan(address))
  return people.map((person) => ({ roomId: person.room_id, displayName: person.display_name }))
}

export async function fetchPlanGiftSuggestions(address: PlanAddress): Promise<PlanGiftSuggestion[]> {
  const { suggestions } = await call('get_plan_gift_suggestions', namedPlan(address))
  return suggestions.map((row) => ({
    id: row.id,
    recipientRoomId: row.recipient_room_id,
    recipientName: row.recipient_name,
    name: row.name,
    plannedPrice: row.planned_price,
    retailerName: row.retailer_name,
    retailerUrl: row.retailer_url,
    suggestedByUserId: row.suggested_by_user_id,
    suggestedByLabel: row.suggested_by_label,
    createdAt: row.created_at,
  }))
}

/** What people type about a gift. */
interface SharedGiftDetails {
  name: string
  /**
   * Null means that no price is planned, which is different from a price of 0.
   */
  price: number | null
  retailerName: string
  retailerUrl: string
}

interface NewSharedGift extends SharedGiftDetails {
  roomId: string
}

/** Proposes a gift. Keep its id while it may have to be sent again, and it is there once. */
export const submitPlanGiftSuggestion = (address: PlanAddress, gift: NewSharedGift, id = newId()) =>
  call('submit_plan_gift_suggestion', {
    ...namedPlan(address),
    _room_id: gift.roomId,
    ...namedDetails(gift),
    _new_id: id,
  })

/** Adds a gift to buy, by the same rule. */
export const addSharedPlanGift = (
  address: PlanAddress,
  { quantity = 1, ...gift }: NewSharedGift & { quantity?: number },
  id = newId(),
) =>
  call('add_shared_plan_gift', {
    ...namedPlan(address),
    _room_id: gift.roomId,
    ...namedDetails(gift),
    _quantity: quantity,
    _new_id: id,
  })

/**
 * Needs only the suggestion's id and no plan address, unlike proposing one.
 */
export const reviewPlanGiftSuggestion = (suggestionId: string, decision: 'accept' | 'dismiss') =>
  call('review_plan_gift_suggestion', { _suggestion_id: suggestionId, _decision: decision })

/** What a gift's next change has to name, so that it overwrites nobody else's. */
export const getSharedPlanGiftRevision = (itemId: string) =>
  call('get_shared_plan_gift_revision', { _item_id: itemId })

/**
 * The caller should pass the revision its form was filled from, not a newer one: it goes out as
 * the expected update time, and a fresh one would hide that somebody else changed the gift
 * meanwhile.
 */
export const editSharedPlanGift = (
  itemId: string,
  revision: string,
  gift: SharedGiftDetails & { quantity: number },
) =>
  call('edit_shared_plan_gift', {
    _item_id: itemId,
    _expected_updated_at: revision,
    ...namedDetails(gift),
    _quantity: gift.quantity,
  })

/**
 * Changes the status alone, so no typed details go along. Bought is not among the statuses it
 * takes.
 */
export const correctSharedPlanGiftStatus = (
  itemId: string,
  revision: string,
  status: 'need_to_get' | 'inspiration',
) =>
  call('correct_shared_plan_gift_status', {
    _item_id: itemId,
    _expected_updated_at: revision,
    _status: status,
  })

/** Answers whether it was still there. */
export const deleteSharedPlanGift = (itemId: string, revision: string) =>
  call('delete_shared_plan_gift', { _item_id: itemId, _expected_updated_at: revision })

/**
 * Shared by suggesting, adding and editing, so all three treat the retailer alike. Text of only
 * spaces becomes null. The check runs before the arguments are returned, so if it throws, nothing
 * is sent. The name goes through as given; giftDetails has trimmed it for the form.
 */
function namedDetails({ name, price, retailerName, retailerUrl }: SharedGiftDetails) {
  const [retailer, link] = [retailerName.trim() || null, retailerUrl.trim() || null]
  refuseExcludedRetailer({ retailer_name: retailer, retailer_url: link })
  return { _name: name, _price: price, _retailer_name: retailer, _retailer_url: link }
}

/**
 * Blank passes because a link is optional. Otherwise the whole protocol must match: "https:" does,
 * "javascript:" doesn't, and text in which no address is found falls back to an empty protocol and
 * fails.
 */
export function isWebLinkOrBlank(text: string) {
  const link = text.trim()
  return !link || /^https?:$/.test(addressIn(link)?.protocol ?? '')
}
