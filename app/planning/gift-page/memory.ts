import { isHistoryItem } from '../plans/plan-timing'
import type { UpcomingOccasion } from '../plans/upcoming-occasions'
import type { Item } from '../records'
import type { PlanningView } from '../use-planning'

/** A gift for a wedding waits for the wedding, however many Christmases pass. */
export const isMemory = (
  gift: Item,
  occasion: Pick<UpcomingOccasion, 'archived_at'> | null | undefined,
  { rooms, activeYear }: Pick<PlanningView, 'rooms' | 'activeYear'>,
) => (!gift.upcoming_occasion_id || !!occasion?.archived_at) && isHistoryItem(gift, rooms, activeYear)
