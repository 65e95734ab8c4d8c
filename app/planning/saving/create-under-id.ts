import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { newId } from '~/app/core/new-id'
import { findGift } from '../gifts/read-gifts'
import type { Item } from '../records'
import { deleteGift } from './delete-gift'
import { doneOrFound } from './done-or-found'

/** The ids of what was asked for and not seen yet. */
const unanswered = new Map<string, string>()

clearOnSignOut(() => unanswered.clear())

/**
 * Makes something under an id of our own, so that it is found when only the answer got lost. Where not even that can be
 * seen, asking for the same once more makes no second one. What says yes the second time needs no finding.
 */
export async function createUnderId<Made>(
  wish: object,
  create: (id: string) => Promise<Made>,
  find: (id: string) => Promise<Made | null | undefined> = async () => null,
) {
  const key = JSON.stringify(wish)
  const id = unanswered.get(key) ?? newId()
  unanswered.set(key, id)
  const made = await doneOrFound(
    () => create(id),
    () => find(id),
  )
  unanswered.delete(key)
  return made
}

/** What was asked for before and is there, though its answer got lost. */
export async function findUnanswered<Made>(
  wish: object,
  find: (id: string) => Promise<Made | null | undefined>,
) {
  const key = JSON.stringify(wish)
  const id = unanswered.get(key)
  const made = id ? await find(id) : null
  if (made) unanswered.delete(key)
  return made
}

/** Makes a gift, whose procedures answer no more than its id. */
export const createGiftUnderId = (wish: object, create: (id: string) => Promise<unknown>) =>
  createUnderId(
    wish,
    async (id) => {
      await create(id)
      const gift = await findGift(id)
      if (!gift) throw new Error('Gift could not be created.')
      return gift
    },
    findGift,
  )

/** Takes back a gift that was just made. Where that fails, asking for the same once more makes no second one. */
export async function unmakeGift(wish: object, { id, updated_at }: Item) {
  const key = JSON.stringify(wish)
  unanswered.set(key, id)
  await deleteGift(id, updated_at)
  unanswered.delete(key)
}
