import { validPlanningYear } from '~/app/core/calendar/planning-years'
import { isItemInOccasionYear, itemOccasion } from '../plans/item-occasion'
import type { Item } from '../records'

/**
 * Reminders of Christmas gifts belong to the Christmas that is being planned. The list they lead to has no gifts for
 * weddings and the like.
 */
export function isReminderInScope(item: Item, activeChristmasYear?: number) {
  if (item.upcoming_occasion_id) return false
  const year = validPlanningYear(activeChristmasYear)
  if (year === null || item.is_stash || item.is_extra_expense || itemOccasion(item) === 'birthday')
    return true
  return isItemInOccasionYear(item, 'christmas', year)
}
