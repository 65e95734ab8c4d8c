import { call } from '~/app/core/backend/data'
import { distinctIds, type RecipientMode, splitRecipientGroups } from '../people/recipient-selection'
import type { ItemValues } from '../records'
import { saveAllOrNone } from './all-or-none'
import { createGiftUnderId, unmakeGift } from './create-under-id'
import { joinPresses } from './join-presses'
import { noteProgress } from './note-progress'
import { refuseExcludedRetailer } from './save-gift'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    create_upcoming_occasion_item_atomic: string | null
  }
}

export interface OccasionGiftInput {
  values: ItemValues & { name: string }
  roomIds: string[]
  /** Only for a new gift: one that is there stays one for all its people. */
  recipientMode: RecipientMode
}

/**
 * Saves a new gift for a wedding or another occasion, or one for each person, and gives them back in that order. All
 * of them are saved or none.
 */
export const createUpcomingOccasionGifts = joinPresses(saveAll)

async function saveAll(
  householdId: string,
  occasionId: string,
  { values, roomIds, recipientMode }: OccasionGiftInput,
) {
  refuseExcludedRetailer(values)
  if (distinctIds(roomIds).length === 0) throw new Error('Choose who this gift is for.')
  const outcomes = await saveAllOrNone(splitRecipientGroups(roomIds, recipientMode), async (group) => {
    const gift = {
      _household_id: householdId,
      _upcoming_occasion_id: occasionId,
      _values: values,
      _room_ids: group,
    }
    const item = await createGiftUnderId(gift, (_new_id) =>
      call('create_upcoming_occasion_item_atomic', { ...gift, _new_id }),
    )
    return { item, undo: () => unmakeGift(gift, item) }
  })
  noteProgress({ what: 'gift', householdId })
  return outcomes.map(({ item }) => item)
}
