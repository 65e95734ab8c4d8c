/*
 * Narrows the calendars by category, shop and search, all of which must fit, and then puts them in
 * the wished order.
 */
import type { AdventCalendarProduct } from './advent-calendar'
import { type AdventCategory, isInAdventCategory } from './advent-categories'

export const ADVENT_SORTS = {
  featured: 'Featured first',
  'price-low': 'Price: low to high',
  'price-high': 'Price: high to low',
}

export interface CalendarWish {
  category: AdventCategory
  search: string
  /** By its name, or "all". */
  retailer: string
  sort: keyof typeof ADVENT_SORTS
}

export function findCalendars(calendars: AdventCalendarProduct[], wish: CalendarWish) {
  // An empty search leaves every calendar in, since any text includes the empty one.
  const words = wish.search.trim().toLowerCase()
  const found = calendars.filter(
    (calendar) =>
      isInAdventCategory(calendar, wish.category) &&
      (wish.retailer === 'all' || calendar.retailer === wish.retailer) &&
      `${calendar.title} ${calendar.retailer}`.toLowerCase().includes(words),
  )
  if (wish.sort === 'featured') return found
  const direction = wish.sort === 'price-low' ? 1 : -1
  // Sorts in place, which touches only the array that filter has just made. Equal prices keep
  // their featured order.
  return found.sort((a, b) => direction * (a.price - b.price))
}
