import { localDateString } from '~/app/core/calendar/local-date'
import { currentChristmasYear } from '~/app/core/calendar/planning-years'
import { isHandmadeItem } from '../gifts/gift-type'
import { birthdayInYear } from '../people/birthday'
import { itemOccasion, itemOccasionYear } from '../plans/item-occasion'
import { isHistoryItem } from '../plans/plan-timing'
import { OCCASION_BIRTHDAY } from '../plans/planning-mode'
import type { UpcomingOccasion } from '../plans/upcoming-occasions'
import type { Item, Room } from '../records'

/** What tells whether a plan is over. */
export interface PlansNow {
  rooms: readonly Room[]
  activeYear: number
  /** Weddings and the like, finished ones too. */
  occasions: readonly Pick<UpcomingOccasion, 'id' | 'archived_at' | 'occasion_date'>[]
  now?: Date
}

/**
 * Whether the plan that a gift was for is over, which the server asks of `access.is_past`. A gift for a wedding waits
 * for the wedding, however many Christmases pass. What isn't on its way back by then has been given.
 */
export function isPast(gift: Item, { rooms, activeYear, occasions, now = new Date() }: PlansNow) {
  if (gift.is_stash || gift.is_extra_expense) return false
  if (!gift.upcoming_occasion_id) return isHistoryItem(gift, rooms, activeYear, now)
  const occasion = occasions.find(({ id }) => id === gift.upcoming_occasion_id)
  return !!occasion && isPastOccasion(occasion, localDateString(now))
}

/** Finished, or its day is over. */
export const isPastOccasion = (
  occasion: Pick<UpcomingOccasion, 'archived_at' | 'occasion_date'>,
  today: string,
) => !!occasion.archived_at || (!!occasion.occasion_date && occasion.occasion_date < today)

/** What can be done with a gift now. */
export type OpenSteps = ReturnType<typeof openSteps>

/**
 * A past gift is a memory, which nobody changes. But it may go back to the shop or be handed over late, and what was
 * entered into the past can be put right there.
 */
export function openSteps(gift: Item, plans: PlansNow) {
  const past = isPast(gift, plans)
  const isBought = gift.status === 'bought'
  return {
    isPast: past,
    edit: !past || wasEnteredLater(gift, plans.rooms),
    giveBack: !past || (isBought && !gift.purchased_by_other && !isHandmadeItem(gift)),
    give: !past || isBought,
  }
}

/** Noted when its day was over already. */
function wasEnteredLater(gift: Item, rooms: readonly Room[]) {
  const entered = new Date(gift.created_at)
  const year = itemOccasionYear(gift)
  if (gift.upcoming_occasion_id) return false
  if (itemOccasion(gift) !== OCCASION_BIRTHDAY) return currentChristmasYear(entered) > year
  const birthdays = rooms
    .filter(({ id }) => gift.room_ids.includes(id))
    .map((room) => birthdayInYear(room, year) ?? new Date(year, 11, 31))
  return birthdays.every((day) => localDateString(day) < localDateString(entered))
}
