/*
 * Writes new and changed gifts through the backend's checked or atomic procedures. A new gift is
 * first turned into a wish, whose JSON is the key under which its id is remembered until an answer
 * was seen, so making it, finding it again and taking it back have to build the same wish. A
 * change goes out with the revision it was based on. Before that, people may be asked about a
 * similar gift; after it, price queries are refreshed and a sorted idea is noted.
 */
import { call } from '~/app/core/backend/data'
import { queryClient } from '~/app/core/backend/query-client'
import { requireRevision, throwIfIntegrityConflict } from '~/app/core/data-integrity/data-integrity'
import { chooseExistingGift } from '../duplicates/choose-existing-gift'
import { refuseExcluded } from '../gifts/excluded-retailer'
import { buildClearPurchasePatch } from '../gifts/purchase'
import { fetchGift, findGift } from '../gifts/read-gifts'
import { GIFT_INBOX_TAG } from '../gifts/tags'
import { isOpenItemStatus, toItem } from '../gifts/to-item'
import { planningSpaceQuery } from '../households/planning-space'
import { distinctIds } from '../people/recipient-selection'
import { priceWatchKeys } from '../planning-query-keys'
import { activeYearOf } from '../planning-view'
import type { Item, ItemRow, ItemValues } from '../records'
import { createGiftUnderId, findUnanswered, unmakeGift } from './create-under-id'
import { noteProgress } from './note-progress'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    create_item_with_recipients_atomic: string | null
    update_item_with_recipients_checked: ItemRow
  }
}

/** Makes one gift for these people together, without a question. */
export const createItemWithRecipients = (
  householdId: string,
  values: ItemValues,
  roomIds: readonly string[],
) => {
  const gift = newGift(householdId, values, roomIds)
  const space = queryClient().getQueryData(planningSpaceQuery.queryKey)
  // Added to the call but kept out of the wish: if the year on screen changes between two tries,
  // the second still finds the id of the first. It is undefined where the cached space is missing
  // or belongs to another household.
  const _christmas_shown = space?.household.id === householdId ? activeYearOf(space) : undefined
  return createGiftUnderId(gift, (_new_id) =>
    call('create_item_with_recipients_atomic', { ...gift, _new_id, _christmas_shown }),
  )
}

/** The gift that these very words made before, where nobody saw the answer. */
export const findUnansweredGift = (...gift: Parameters<typeof newGift>) =>
  findUnanswered(newGift(...gift), findGift)

/** Takes back the gift that these very words just made. */
export const unmakeNewGift = (made: Item, ...gift: Parameters<typeof newGift>) =>
  unmakeGift(newGift(...gift), made)

/**
 * The same arguments have to give the same JSON each time. A value that varies between calls, such
 * as the current time, would hide an unanswered gift and let a second one be made.
 */
const newGift = (householdId: string, values: ItemValues, roomIds: readonly string[]) => ({
  _household_id: householdId,
  _values: clearPurchaseFieldsIfOpen(values, values.tags),
  _room_ids: distinctIds(roomIds),
})

/**
 * Changes a gift as it was last seen. Where a similar gift exists and is chosen instead, that one comes back
 * and nothing was saved: compare the ids before saying so.
 */
export async function updateGift(
  itemId: string,
  patch: ItemValues,
  roomIds: readonly string[] | null | undefined,
  expectedUpdatedAt: string | null | undefined,
): Promise<Item> {
  refuseExcludedRetailer(patch)
  const revision = requireRevision(expectedUpdatedAt, 'gift')
  // People without a name in the patch skip the comparison; changeGift adds the name when it wants
  // one.
  const namesPeople = !!roomIds?.length && typeof patch.name === 'string'
  // An open status needs the stored gift as well, for its tags when the patch brings none.
  const current = namesPeople || isOpenItemStatus(patch.status) ? await fetchGift(itemId) : null
  if (current && namesPeople) {
    // Fields that the patch leaves out still count in the comparison.
    const edited = { ...current, ...patch }
    const existing = await chooseExistingGift(current.household_id, edited, roomIds, itemId, false)
    if (existing) return existing.item
  }

  // Null stands for people who were not given, while an empty list is sent on as an empty list.
  const row = await call('update_item_with_recipients_checked', {
    _item_id: itemId,
    _patch: clearPurchaseFieldsIfOpen(patch, patch.tags ?? current?.tags),
    _room_ids: roomIds ? distinctIds(roomIds) : null,
    _expected_updated_at: revision,
  }).catch((error) => throwIfIntegrityConflict(error, 'gift'))

  const updated = toItem(row)
  tellUpdated(current, patch, updated)
  return updated
}

export function refuseExcludedRetailer({ retailer_name, source_url, retailer_url }: ItemValues) {
  refuseExcluded({ retailer: retailer_name, merchantUrl: source_url, trackingUrl: retailer_url })
}

/**
 * The clearing is spread last, so it wins over purchase details among the same values.
 */
const clearPurchaseFieldsIfOpen = (values: ItemValues, tags: readonly string[] | null | undefined) =>
  isOpenItemStatus(values.status) ? { ...values, ...buildClearPurchasePatch(tags) } : values

function tellUpdated(before: Item | null, patch: ItemValues, { id, household_id, ...now }: Item) {
  const offer = ['status', 'source_url', 'retailer_url', 'is_extra_expense']
  // A key counts even when its value is null, so removing a link refreshes the prices too.
  if (offer.some((detail) => detail in patch))
    for (const queryKey of priceWatchKeys(id)) void queryClient().invalidateQueries({ queryKey })

  // Without a gift read beforehand nothing is noted. Losing the tag isn't enough either: the gift
  // must be outside the stash and have at least one person.
  const wasInInbox = before?.tags.includes(GIFT_INBOX_TAG) && !now.tags.includes(GIFT_INBOX_TAG)
  if (wasInInbox && !now.is_stash && now.room_ids.length) {
    const occasion = now.occasion === 'custom' ? null : now.occasion
    noteProgress({ what: 'sorted idea', householdId: household_id, occasion })
  }
}
