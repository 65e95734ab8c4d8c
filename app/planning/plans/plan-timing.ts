/*
 * Decides whether a gift's plan is current, past or still to come, and names and links the plans.
 * A Christmas gift is measured against the active Christmas year, a birthday gift against the next
 * birthday of each person it is for. The list filters at the end rest on that one answer and leave
 * out the stash and extra expenses.
 */
import { nextBirthday } from '../people/birthday'
import type { Item, Room } from '../records'
import { itemOccasion, itemOccasionYear, type Planned } from './item-occasion'
import { OCCASION_BIRTHDAY, type PlanningMode } from './planning-mode'

type ItemPlanTiming = 'current' | 'history' | 'future' | 'unknown'

type PlannedItem = Planned & Pick<Item, 'room_ids'>
type ListedItem = PlannedItem & Pick<Item, 'is_stash' | 'is_extra_expense'>
type Person = Pick<Room, 'id' | 'birthday_day' | 'birthday_month' | 'birthday_non_leap_observance'>

/** Whether a gift's plan is the one people work on now, a memory, or still to come. */
export function getItemPlanTiming(
  item: PlannedItem | null | undefined,
  rooms: readonly Person[],
  activeChristmasYear: number | null | undefined,
  now = new Date(),
): ItemPlanTiming {
  if (!item) return 'unknown'
  const year = itemOccasionYear(item, now)
  if (itemOccasion(item) === OCCASION_BIRTHDAY)
    return birthdayTiming(year, nextBirthdayYears(item, rooms, now))
  // Only Christmas gifts get here, so a caller may pass null for the year when it asks about a
  // birthday gift.
  if (!Number.isInteger(activeChristmasYear) || activeChristmasYear == null) return 'unknown'
  return compareYears(year, activeChristmasYear)
}

function compareYears(year: number, current: number) {
  if (year === current) return 'current'
  return year < current ? 'history' : 'future'
}

/**
 * Gives one entry for each id that isn't empty. It is undefined where the person isn't in the list
 * or has no next birthday to go by, and that later counts as 'unknown'.
 */
function nextBirthdayYears(item: PlannedItem, rooms: readonly Person[], now: Date) {
  return item.room_ids.filter(Boolean).map((id) => {
    const person = rooms.find((room) => room.id === id)
    return person && nextBirthday(person, now)?.year
  })
}

/** A joint gift stays current until the last of its birthdays has passed. */
function birthdayTiming(year: number, nextYears: (number | undefined)[]): ItemPlanTiming {
  // Comes before the comparison, which would find a mix. On 1 June 2026 a gift of 2026 for
  // birthdays in March and August has the next years 2027 and 2026: the first alone says
  // 'history', but August is still ahead, so it is 'current'.
  if (nextYears.includes(year)) return 'current'
  const timings = new Set(
    nextYears.map((next) => (next === undefined ? 'unknown' : compareYears(year, next))),
  )
  // The set holds each timing once. A single one is the answer: 2028 against 2027 and 2026 is
  // 'future' both times. Two different ones give 'unknown', and so does a gift for nobody, whose
  // set is empty.
  const [only = 'unknown', another] = timings
  return another ? 'unknown' : only
}

export const getPlanPath = (occasion: unknown) =>
  occasion === OCCASION_BIRTHDAY ? '/birthdays' : '/christmas'

export const getPlanName = (occasion: unknown) => (occasion === OCCASION_BIRTHDAY ? 'Birthdays' : 'Christmas')

export const getPlanHeading = (occasion: unknown, year: number) =>
  occasion === OCCASION_BIRTHDAY ? 'Upcoming birthdays' : `Christmas ${year}`

/**
 * `now` is set once for the whole list, so every gift is judged at the same moment. Gifts with an
 * 'unknown' timing are left out here, and out of the history too.
 */
export const selectCurrentPlanItems = <T extends ListedItem>(
  items: readonly T[],
  rooms: readonly Person[],
  occasion: PlanningMode,
  activeChristmasYear: number | null | undefined,
  now = new Date(),
) =>
  items.filter(
    (item) =>
      isPlannedGift(item) &&
      itemOccasion(item) === occasion &&
      getItemPlanTiming(item, rooms, activeChristmasYear, now) === 'current',
  )

export const isHistoryItem = (
  item: ListedItem,
  rooms: readonly Person[],
  activeChristmasYear: number | null | undefined,
  now = new Date(),
) => isPlannedGift(item) && getItemPlanTiming(item, rooms, activeChristmasYear, now) === 'history'

const isPlannedGift = (item: ListedItem) => !item.is_stash && !item.is_extra_expense

/** The name of a gift's plan. Of a wedding or other occasion it is known with that occasion alone. */
export const formatPlanOf = (item: Planned, occasion?: { name: string } | null) =>
  occasion?.name ??
  `${itemOccasion(item) === OCCASION_BIRTHDAY ? 'Birthday' : 'Christmas'} ${itemOccasionYear(item)}`

export const formatMemoryLabel = (...plan: Parameters<typeof formatPlanOf>) =>
  `${formatPlanOf(...plan)} memory`
