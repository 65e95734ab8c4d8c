import { validOccasionYear } from '~/app/core/calendar/planning-years'
import { nextBirthdayYear } from '../people/birthday'
import type { Item, ItemValues, Room } from '../records'
import { itemOccasion } from './item-occasion'
import { getItemPlanTiming } from './plan-timing'
import { OCCASION_BIRTHDAY, OCCASION_CHRISTMAS, type PlanningMode } from './planning-mode'

interface Wish {
  occasion: PlanningMode
  /** Whose birthday it is. */
  room?: Room | null
  activeChristmasYear?: number | null
  now?: Date
}

/** The year of the plan that a new gift joins. */
export function getPlanningYearFor({ occasion, room, activeChristmasYear, now = new Date() }: Wish) {
  const year = occasion === OCCASION_BIRTHDAY ? room && nextBirthdayYear(room, now) : activeChristmasYear
  return year != null && Number.isInteger(year) ? year : now.getFullYear()
}

export const buildNewGiftOccasionFields = (wish: Wish) => planFields(wish.occasion, getPlanningYearFor(wish))

/**
 * The plan of a gift after its form was saved. A gift stays where it is, also in a plan of its own, unless
 * another occasion was chosen.
 */
export function buildSavedOccasionFields(
  item: Item | null,
  activeYear: number,
  occasion?: Item['occasion'],
  year?: number | null,
): Pick<Item, 'occasion' | 'occasion_year' | 'gift_year' | 'upcoming_occasion_id'> {
  if (item && (!occasion || occasion === item.occasion)) {
    const { occasion_year, gift_year, upcoming_occasion_id } = item
    return { occasion: item.occasion, occasion_year, gift_year, upcoming_occasion_id }
  }
  const plan = itemOccasion({ occasion })
  return { ...planFields(plan, validOccasionYear(year) ?? activeYear), upcoming_occasion_id: null }
}

/** Given to somebody else, a birthday gift is for their next birthday. One of a birthday that is over stays there. */
export function planOfNewPerson(
  item: Item,
  roomIds: readonly string[],
  rooms: readonly Room[],
  now = new Date(),
): ItemValues {
  const room = rooms.find(({ id }) => roomIds.includes(id))
  const isAnother = room && !item.room_ids.includes(room.id)
  if (item.occasion !== OCCASION_BIRTHDAY || !isAnother) return {}
  if (getItemPlanTiming(item, rooms, null, now) === 'history') return {}
  return planFields(OCCASION_BIRTHDAY, getPlanningYearFor({ occasion: OCCASION_BIRTHDAY, room, now }))
}

const planFields = (occasion: PlanningMode, year: number) => ({
  occasion,
  occasion_year: year,
  gift_year: occasion === OCCASION_CHRISTMAS ? year : null,
})
