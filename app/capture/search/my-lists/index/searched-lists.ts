import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { Item, Room } from '~/app/planning/records'
import type { SearchEntry } from './search-entry'

/** What the household has, and what else was read to be searched. */
export interface SearchedLists {
  /** Archived people too. */
  rooms: readonly Room[]
  /** Gifts of every plan. */
  items: readonly Item[]
  /** Finished ones too. */
  occasions: readonly UpcomingOccasion[]
  /** What other sources gave. */
  more: readonly SearchEntry[]
  activeChristmasYear: number
  today: string
}
