import { DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { formValuesDiffer } from '../forms/entries'
import { findGift, GiftGoneError } from '../gifts/read-gifts'
import type { Item, ItemValues } from '../records'
import { deleteGift } from './delete-gift'
import { inTurn } from './in-turn'
import { updateGift } from './save-gift'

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
      if (await isGone(now, error)) throw new GiftGoneError()
      throw error
    }
  })

/**
 * The same for one of several gifts that are changed together: where somebody else, or a try whose answer got
 * lost, has done it already, it counts as done.
 */
export async function bringGiftTo(seen: Item, change: (now: Item) => ItemValues) {
  try {
    return await changeGift(seen, change)
  } catch (error) {
    const latest = await findGift(seen.id).catch(() => null)
    if (latest && Object.keys(changedValues(latest, change(latest))).length === 0) return latest
    throw error
  }
}

/** Deletes a gift in its turn. One that is gone already is as good as deleted. */
export const removeGift = (seen: Item) =>
  inTurn(seen, async (now) => {
    try {
      await deleteGift(now.id, now.updated_at)
    } catch (error) {
      if (!(await isGone(now, error))) throw error
    }
    return now
  })

/** A change of a gift that isn't there any more is refused like one that lost its race. */
const isGone = async ({ id }: Item, error: unknown) =>
  error instanceof DataIntegrityConflictError && (await findGift(id).catch(() => undefined)) === null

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
