/*
 * Runs before a gift is saved: reads the household's newest planned and stashed gifts, turns the
 * new values into a candidate and returns the first duplicate found, with the list it came from. A
 * gift of the same people goes before one in the stash. Null means that there is nothing to ask,
 * be it for want of a match or because the read failed.
 */
import { readRows } from '~/app/core/backend/data'
import type { Where } from '~/app/core/backend/request'
import { newestFirst } from '../gifts/read-gifts'
import { toItem } from '../gifts/to-item'
import { distinctIds } from '../people/recipient-selection'
import type { Item, ItemValues } from '../records'
import { type DuplicateMatch, findRecipientSetDuplicate, findStashDuplicate } from './duplicate-match'

interface DuplicatePreflightResult {
  roomId: string
  match: DuplicateMatch
  scope: 'recipient' | 'stash'
}

/** Looks for a gift like this one among the newest that these people have, and in the stash. */
export async function runDuplicatePreflight(
  householdId: string,
  values: ItemValues,
  roomIds: readonly string[],
  excludeItemId: string | null = null,
  checkStash = true,
): Promise<DuplicatePreflightResult | null> {
  const people = distinctIds(roomIds)
  const [roomId] = people
  // Stash gifts, extra expenses and gifts without a name or a person are not compared, and cost no
  // request.
  if (!roomId || values.is_stash || values.is_extra_expense || !values.name?.trim()) return null

  const newest = (where: Where, limit: number) =>
    readRows('items', { where: { household_id: householdId, ...where }, order: newestFirst, limit })
  let rows: Awaited<ReturnType<typeof newest>>[]
  try {
    // Both reads go out together, and if either fails neither is used. Gifts older than the newest
    // 300, or 100 in the stash, go unnoticed.
    rows = await Promise.all([
      newest({ is_stash: false, is_extra_expense: false }, 300),
      checkStash ? newest({ is_stash: true }, 100) : [],
    ])
  } catch (error) {
    console.warn('Duplicate gift preflight could not run', error instanceof Error ? error.message : error)
    // A failed check must not stop the save.
    return null
  }
  const [planned = [], stashed = []] = rows.map((found) => found.map(toItem))
  const candidate = candidateOf(values.name, values)
  const own = findRecipientSetDuplicate(planned, people, candidate, excludeItemId)
  if (own) return { ...own, scope: 'recipient' }
  const match = findStashDuplicate(stashed, candidate, excludeItemId)
  return match && { roomId, match, scope: 'stash' }
}

const candidateOf = (title: string, values: Partial<Item>) => ({
  title,
  url: values.source_url || values.retailer_url,
  brand: values.brand,
  occasion: values.occasion,
  occasionYear: values.occasion_year ?? values.gift_year,
  upcomingOccasionId: values.upcoming_occasion_id,
})
