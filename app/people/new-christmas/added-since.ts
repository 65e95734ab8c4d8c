import { currentChristmasYear } from '~/app/core/calendar/planning-years'
import { hasGivenTag } from '~/app/planning/gifts/tags'
import type { Item } from '~/app/planning/records'

type Dated = Pick<Item, 'created_at' | 'tags'>

/**
 * What was added to a Christmas only after it. The server takes it along to the one it was added for, unless it was
 * given already.
 */
const isAddedSince = (gift: Dated, year: number) => addedFor(gift) > year && !hasGivenTag(gift)

/** What a Christmas keeps. */
export const withoutAddedSince = <Gift extends Dated>(gifts: readonly Gift[], year: number) =>
  gifts.filter((gift) => !isAddedSince(gift, year))

/** What was added since by the Christmas where it will be once the next has started. */
export function groupAddedSince<Gift extends Dated>(gifts: readonly Gift[], year: number, nextYear: number) {
  const goesTo = (gift: Gift) => Math.min(addedFor(gift), nextYear)
  const late = gifts.filter((gift) => isAddedSince(gift, year))
  const years = [...new Set(late.map(goesTo))].sort((one, other) => one - other)
  return years.map((year) => ({ year, gifts: late.filter((gift) => goesTo(gift) === year) }))
}

const addedFor = ({ created_at }: Dated) => currentChristmasYear(new Date(created_at))
