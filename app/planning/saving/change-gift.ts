import { formValuesDiffer } from '../forms/entries'
import { findGift, GiftGoneError } from '../gifts/read-gifts'
import { hasRecipientSelectionChanged } from '../people/recipient-selection'
import type { Item, ItemValues } from '../records'
import { deleteGift } from './delete-gift'
import { inTurn } from './in-turn'
import { updateGift } from './save-gift'
import { reasonOf } from './save-result'

/** The values a gift should have, or how they follow from the gift as it is when its turn comes. */
export type GiftChange = ItemValues | ((now: Item) => ItemValues)

/**
 * Changes a gift in its turn, and only in what differs from how it was seen. People stay as they are when none
 * are given.
 */
export const changeGift = (seen: Item, change: GiftChange, people: readonly string[] | null = null) =>
  inTurn(seen, async (now) => {
    const [before, values] = typeof change === 'function' ? [now, change(now)] : [seen, change]
    const patch = changedValues(before, values)
    // By its name, a gift for other people is compared with what they get already.
    if (people && values.name) patch.name = values.name
    try {
      return await updateGift(now.id, patch, people, now.updated_at)
    } catch (error) {
      const latest = await look(now)
      if (latest === null) throw new GiftGoneError()
      // Only the answer got lost.
      if (latest && reasonOf(error) === 'unconfirmed' && holds(latest, patch, people)) return latest
      throw error
    }
  })

const holds = (gift: Item, patch: ItemValues, people: readonly string[] | null) =>
  isEmpty(changedValues(gift, patch)) && !(people && hasRecipientSelectionChanged(gift.room_ids, people))

/**
 * The same for one of several gifts that are changed together: where somebody else, or a try whose answer got
 * lost, has done it already, it counts as done.
 */
export async function bringGiftTo(seen: Item, change: (now: Item) => ItemValues) {
  try {
    return await changeGift(seen, change)
  } catch (error) {
    const latest = await look(seen)
    if (latest && isEmpty(changedValues(latest, change(latest)))) return latest
    throw error
  }
}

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

const isEmpty = (values: ItemValues) => Object.keys(values).length === 0

/** What was not there to see, such as a photo that this device keeps no copy of, nobody changed. */
function changedValues(seen: Item, values: ItemValues) {
  const held: ItemValues = { ...seen, image: seen.image_reference ?? seen.image }
  const changed = { ...values }
  for (const field of Object.keys(values)) {
    if (!formValuesDiffer(Reflect.get(held, field), Reflect.get(values, field))) {
      Reflect.deleteProperty(changed, field)
    }
  }
  return changed
}
