import { decodeRecipientSelection, splitRecipientGroups } from '../people/recipient-selection'
import type { ItemValues } from '../records'
import { type Outcome, saveAllOrNone } from './all-or-none'
import { joinPresses } from './join-presses'
import { noteProgress } from './note-progress'
import {
  createItemWithRecipients,
  findUnansweredGift,
  refuseExcludedRetailer,
  unmakeNewGift,
} from './save-gift'
import { takeExistingGift } from './take-existing'

interface Options {
  /** Off for a gift of the past, which no gift from the stash can be. */
  checkStash?: boolean
}

/**
 * Saves a new gift, or one for each person where the selection says so, and gives back the first. Where a
 * similar gift exists, people choose. All of them are saved or none.
 */
export const createGift = async (...gift: Parameters<typeof saveAll>) => (await addGift(...gift)).item

/** The same, and whether any is new to its plan, or was there and went from one list of it to another. */
export const addGift = joinPresses(saveAll)

async function saveAll(
  householdId: string,
  values: ItemValues,
  recipientSelection: readonly string[] = [],
  { checkStash = true }: Options = {},
) {
  refuseExcludedRetailer(values)
  const { roomIds, mode } = decodeRecipientSelection(recipientSelection)
  const outcomes = await saveAllOrNone(splitRecipientGroups(roomIds, mode), (group) =>
    saveFor(group, householdId, values, checkStash),
  )
  const news = outcomes.map((outcome) => outcome.news)
  const isNew = news.includes('added')
  if (isNew) noteProgress({ what: 'gift', householdId })
  const [first] = outcomes
  if (!first) throw new Error('Gift could not be resolved.')
  return { item: first.item, isNew, isMoved: news.includes('moved') }
}

async function saveFor(
  people: string[],
  householdId: string,
  values: ItemValues,
  checkStash: boolean,
): Promise<Outcome> {
  // Nobody is asked whether a gift is like itself.
  const own = await findUnansweredGift(householdId, values, people)
  const existing = own ? null : await takeExistingGift({ householdId, values, people }, checkStash)
  if (existing) return existing
  const item = own ?? (await createItemWithRecipients(householdId, values, people))
  return { item, news: 'added', undo: () => unmakeNewGift(item, householdId, values, people) }
}
