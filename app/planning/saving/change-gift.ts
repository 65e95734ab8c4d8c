import { gone } from '~/app/core/backend/backend-error'
import { formValuesDiffer } from '../forms/entries'
import { findGift } from '../gifts/read-gifts'
import { valuesOf } from '../gifts/to-item'
import { hasRecipientSelectionChanged } from '../people/recipient-selection'
import type { Item, ItemValues } from '../records'
import { deleteGift } from './delete-gift'
import { inTurn } from './in-turn'
import { updateGift } from './save-gift'
import { reasonOf } from './save-result'

/** The values a gift should have, or how they follow from the gift as it is when its turn comes. */
export type GiftChange = ItemValues | ((now: Item) => ItemValues)

/**
 * Changes a gift in its turn, and only in what differs from how it was seen. What is already as it should be counts as
 * done, whoever did it. People stay as they are when none are given.
 */
export const changeGift = (seen: Item, change: GiftChange, people: readonly string[] | null = null) =>
  inTurn(seen, async (now) => {
    const [before, values] = typeof change === 'function' ? [now, change(now)] : [seen, change]
    const patch = changedValues(before, values)
    // By its name, a gift is compared with what its people get already. Two that are alike on purpose stay so.
    const isOther = !!people && hasRecipientSelectionChanged(now.room_ids, people)
    if (people && values.name && (isOther || tellingApart.some((field) => field in patch))) {
      patch.name = values.name
    }
    try {
      return await updateGift(now.id, patch, people, now.updated_at)
    } catch (error) {
      const latest = await look(now)
      if (latest === null) throw gone('gift')
      // Somebody else did the same before, or only the answer got lost. But of two purchases one is too many.
      const reason = reasonOf(error)
      const mayBeDone = reason === 'unconfirmed' || (reason === 'overtaken' && patch.status !== 'bought')
      const wanted = latest && typeof change === 'function' ? change(latest) : patch
      if (latest && mayBeDone && holds(latest, wanted, people)) return latest
      throw error
    }
  })

/** What makes a gift another one. */
const tellingApart = ['name', 'source_url', 'retailer_url', 'brand', 'occasion']

/** Whether a gift is as somebody wanted it. */
export const holds = (gift: Item, patch: ItemValues, people: readonly string[] | null) =>
  Object.keys(changedValues(gift, patch)).length === 0 &&
  !(people && hasRecipientSelectionChanged(gift.room_ids, people))

/** Deletes a gift in its turn. One that is gone already is as good as deleted. */
export const removeGift = (seen: Item) =>
  inTurn(seen, async (now) => {
    try {
      await deleteGift(now.id, now.updated_at)
    } catch (error) {
      if ((await look(now)) !== null) throw error
    }
    return now
  })

/** The gift as it is after a save that failed: null when it isn't there any more, nothing when that can't be seen. */
const look = ({ id }: Item) => findGift(id).catch(() => undefined)

/** What was not there to see, such as a photo that this device keeps no copy of, nobody changed. */
function changedValues(seen: Item, values: ItemValues) {
  const held = valuesOf(seen)
  const changed = { ...values }
  for (const field of Object.keys(values)) {
    if (!formValuesDiffer(compared(held, field), compared(values, field))) {
      Reflect.deleteProperty(changed, field)
    }
  }
  return changed
}

/** The order of tags means nothing. */
const compared = (gift: ItemValues, field: string) =>
  field === 'tags' ? gift.tags?.toSorted() : Reflect.get(gift, field)
