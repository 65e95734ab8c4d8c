/*
 * Lists the plans that can be searched: three fixed ones, one for each review year before the
 * active Christmas year, and one for each occasion. All pass through planEntry, which fills in
 * what plans have in common. Past years and past occasions are marked historical, which puts them
 * behind current entries when the index is sorted.
 */
import { listReviewYears } from '~/app/people/year-in-review/year-review'
import { isPastOccasion } from '~/app/planning/past-gifts/past-gifts'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { SearchEntry } from './search-entry'
import { flattenSearchText, formatSearchDate, joinContextParts } from './search-text'
import type { SearchedLists } from './searched-lists'

export function buildPlanSearchEntries(lists: SearchedLists) {
  const { occasions, items, activeChristmasYear, today } = lists
  // The active year itself isn't history: with 2026 active, the years 2024 and 2026 leave only
  // 2024.
  const historyYears = listReviewYears(items).filter((year) => year < activeChristmasYear)
  return [
    ...lastingPlans,
    ...historyYears.map(historyEntry),
    ...occasions.map((occasion) => occasionEntry(occasion, today)),
  ]
}

type Plan = Omit<SearchEntry, 'category' | 'label' | 'historical'> & Partial<Pick<SearchEntry, 'historical'>>

/**
 * Must stand above lastingPlans, which calls it while the module loads. The plan is spread last,
 * so its own historical replaces the default.
 */
export const planEntry = (plan: Plan): SearchEntry => ({
  category: 'plans',
  label: 'Plan',
  historical: false,
  ...plan,
})

/**
 * Made once and handed out by every call, so these objects mustn't be changed.
 */
const lastingPlans = [
  planEntry({
    id: 'plan:christmas',
    title: 'Christmas',
    context: 'Your plan',
    searchText: 'Christmas gifts people festive planning',
    destination: { kind: 'christmas' },
  }),
  planEntry({
    id: 'plan:birthdays',
    title: 'Birthdays',
    context: 'Your plan',
    searchText: 'Birthdays birthday gifts people annual planning',
    destination: { kind: 'birthdays' },
  }),
  planEntry({
    id: 'plan:wishlist',
    title: 'My Wishlist',
    context: 'Your plan',
    searchText: 'My Wishlist wish list things I want personal',
    destination: { kind: 'wishlist' },
  }),
]

const historyEntry = (year: number) =>
  planEntry({
    id: `history:${year}`,
    title: `${year} gift history`,
    context: 'Historical plan · Christmas & Birthdays',
    searchText: `${year} history historical archive archived past Christmas Birthdays gifts review`,
    historical: true,
    destination: { kind: 'year-review', year },
  })

function occasionEntry(occasion: UpcomingOccasion, today: string) {
  const { id, name, occasion_date } = occasion
  const historical = isPastOccasion(occasion, today)
  const when = occasion_date ? 'Upcoming occasion' : 'Undated occasion'
  // The date as stored joins the search text beside the written one in the context, so both
  // "2026-06-01" and "1 Jun" find the occasion.
  return planEntry({
    id: `occasion:${id}`,
    title: name,
    context: joinContextParts([
      historical ? 'Past occasion · Historical' : when,
      formatSearchDate(occasion_date),
    ]),
    searchText: flattenSearchText([name, occasion_date, whenWords(historical, occasion_date)]),
    historical,
    destination: { kind: 'occasion', occasionId: id },
  })
}

/**
 * Being past outweighs the date: an archived occasion without one is found by "history", not by
 * "undated".
 */
export function whenWords(isPast: boolean, date: string | null) {
  if (isPast) return 'past history historical archive archived'
  return date ? 'upcoming current' : 'undated current'
}
