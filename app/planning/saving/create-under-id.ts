import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { newId } from '~/app/core/new-id'
import { findGift } from '../gifts/read-gifts'

/** The ids of gifts that were asked for and not seen yet. */
const unanswered = new Map<string, string>()

clearOnSignOut(() => unanswered.clear())

/**
 * Makes a gift under an id of our own, so that it is found when only the answer got lost. Where not even that can be
 * seen, asking for the same once more makes no second gift.
 */
export async function createUnderId(wish: object, create: (id: string) => Promise<unknown>) {
  const key = JSON.stringify(wish)
  const id = unanswered.get(key) ?? newId()
  unanswered.set(key, id)
  let failure: unknown
  await create(id).catch((error) => {
    failure = error
  })
  const gift = await findGift(id).catch((error) => {
    throw failure ?? error
  })
  if (!gift) throw failure ?? new Error('Gift could not be created.')
  unanswered.delete(key)
  return gift
}
