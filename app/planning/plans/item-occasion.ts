/*
 * Works out which plan a gift counts for and in which year. A stored plan year wins; without a
 * valid one the year comes from the gift's other dates. `isItemInOccasionYear` builds on both
 * answers to filter lists.
 */
import { isValidDate, parseLocalDate } from '~/app/core/calendar/local-date'
import { currentChristmasYear, validOccasionYear } from '~/app/core/calendar/planning-years'
import type { Item } from '../records'
import { OCCASION_BIRTHDAY, OCCASION_CHRISTMAS, type PlanningMode } from './planning-mode'

export type Planned = Partial<
  Pick<Item, 'occasion' | 'occasion_year' | 'gift_year' | 'purchase_date' | 'created_at'>
>

/** The plan a gift counts for: everything that is no birthday gift counts for Christmas. */
export const itemOccasion = ({ occasion }: Pick<Planned, 'occasion'>): PlanningMode =>
  occasion === OCCASION_BIRTHDAY ? OCCASION_BIRTHDAY : OCCASION_CHRISTMAS

export function itemOccasionYear(item: Planned, now?: Date) {
  const year = validOccasionYear(item.occasion_year)
  if (year !== null) return year
  // With neither a purchase date nor a creation date, the gift counts as of `now`. A Christmas
  // gift bought on 2026-12-26 without a gift year belongs to 2027.
  const day = dayOfItem(item) ?? now ?? new Date()
  if (itemOccasion(item) === OCCASION_BIRTHDAY) return day.getFullYear()
  return Number(item.gift_year) || currentChristmasYear(day)
}

export function isItemInOccasionYear(item: Planned, occasion: string, year?: unknown) {
  // A missing or out-of-range year becomes null and matches every year; the occasion must still
  // fit.
  const asked = validOccasionYear(year)
  return itemOccasion(item) === occasion && (asked === null || itemOccasionYear(item) === asked)
}

function dayOfItem({ purchase_date, created_at }: Planned) {
  const day = purchase_date ? parseLocalDate(purchase_date) : new Date(created_at ?? '')
  return isValidDate(day) ? day : null
}
