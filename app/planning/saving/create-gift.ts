import { chooseExistingGift } from '../duplicates/choose-existing-gift'
import { decodeRecipientSelection, splitRecipientGroups } from '../people/recipient-selection'
import type { Item, ItemValues } from '../records'
import { type Outcome, saveAllOrNone } from './all-or-none'
import { joinPresses } from './join-presses'
import { noteProgress } from './note-progress'
import {
  createItemWithRecipients,
  findUnansweredGift,
  refuseExcludedRetailer,
  unmakeNewGift,
  updateGift,
} from './save-gift'

interface Options {
  /** Off for a gift of the past, which no gift from the stash can be. */
  checkStash?: boolean
}

/**
 * Saves a new gift, or one for each person where the selection says so, and gives back the first. Where a
 * similar gift exists, people choose. All of them are saved or none.
 */
export const createGift = async (...gift: Parameters<typeof saveAll>) => (await addGift(...gift)).item

/** The same, and whether any of them is new to the plan. */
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
  const isNew = outcomes.some((outcome) => outcome.undo)
  if (isNew) noteProgress({ what: 'gift', householdId })
  const [first] = outcomes
  if (!first) throw new Error('Gift could not be resolved.')
  return { item: first.item, isNew }
}

async function saveFor(
  group: string[],
  householdId: string,
  values: ItemValues,
  checkStash: boolean,
): Promise<Outcome> {
  // Nobody is asked whether a gift is like itself.
  const own = await findUnansweredGift(householdId, values, group)
  const existing = own ? null : await chooseExistingGift(householdId, values, group, null, checkStash)
  if (existing) return existing.scope === 'stash' ? takeFromStash(existing.item, values, group) : existing
  const item = own ?? (await createItemWithRecipients(householdId, values, group))
  return { item, undo: () => unmakeNewGift(item, householdId, values, group) }
}

async function takeFromStash(stashed: Item, values: ItemValues, group: string[]): Promise<Outcome> {
  const { is_stash, occasion, occasion_year, gift_year, upcoming_occasion_id, room_ids } = stashed
  const planned = {
    is_stash: false,
    occasion: values.occasion ?? occasion,
    occasion_year: values.occasion_year ?? values.gift_year ?? null,
    gift_year: values.gift_year ?? null,
    upcoming_occasion_id: values.upcoming_occasion_id ?? null,
  }
  const item = await updateGift(stashed.id, planned, group, stashed.updated_at)
  const before = { is_stash, occasion, occasion_year, gift_year, upcoming_occasion_id }
  return { item, undo: () => updateGift(item.id, before, room_ids, item.updated_at) }
}
