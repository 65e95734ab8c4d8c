/*
 * Reads the names in the birthday person's household as the caller, then lets splitReceivedGifts
 * use them to find givers. A missing person ends it early with an answer instead of an exception.
 */
import { cutText } from '~/app/core/text/cut-text'
import { asCaller } from '~/server/database/as-caller'
import { service } from '~/server/service'
import type { ReceivedGiftsAnswer } from './organise-received-gifts'
import { longestText, mostGifts } from './received-gift'
import { splitReceivedGifts } from './split-received-gifts'

/** The names of the household's people help to tell who gave what. */
export async function giftsInWordsAbout(
  roomId: string,
  text: string,
  { userId }: { userId: string },
): Promise<ReceivedGiftsAnswer> {
  const { database } = await service()
  const people = await asCaller(database, userId, (query) =>
    query<{ id: string; name: string }>(
      `select person.id, person.name from api.rooms person
       where person.household_id = (select household_id from api.rooms where id = $1)`,
      [roomId],
    ),
  )
  // An unknown roomId makes the subquery null, which matches no row, so people is empty and this
  // finds nothing.
  const person = people.find(({ id }) => id === roomId)
  if (!person) return { ok: false, error: "This person isn't on your list any more." }
  const known = people.map(({ name }) => name)
  const { gifts, warnings } = splitReceivedGifts(cutText(text, longestText), { person: person.name, known })
  // Counted before the cut below. Put first, the notice also outlasts the limit of six warnings in
  // giftsToCheck.
  if (gifts.length > mostGifts) {
    warnings.unshift(`These are the first ${mostGifts} gifts. Add the others at the end of the list.`)
  }
  return { ok: true, gifts: gifts.slice(0, mostGifts), warnings }
}
