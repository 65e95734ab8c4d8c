import { useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { isHeldGift } from '../hiding-places/held-gift'
import { formatPlanOf } from '../plans/plan-timing'
import { allUpcomingOccasionsQuery } from '../plans/upcoming-occasions'
import type { Item } from '../records'
import type { PlanningView } from '../use-planning'
import { isPast, type PlansNow } from './past-gifts'

/** All gifts of a household, those for weddings and other occasions too, and how their plans stand today. */
export function usePlansNow({
  householdId,
  allItems,
  occasionItems,
  rooms,
  activeYear,
}: Pick<PlanningView, 'householdId' | 'allItems' | 'occasionItems' | 'rooms' | 'activeYear'>) {
  const { data: occasions = none } = useQuery(allUpcomingOccasionsQuery(householdId))
  const now = useCurrentLocalDate()
  return useMemo(() => {
    const plans: PlansNow = { rooms, activeYear, occasions, now }
    const gifts = [...allItems, ...occasionItems]
    const occasionOf = (gift: Item) => occasions.find(({ id }) => id === gift.upcoming_occasion_id)
    return {
      plans,
      gifts,
      /** Those still at home. */
      heldGifts: gifts.filter((gift) => isHeldGift(gift) && !isPast(gift, plans)),
      /** The name of a gift's plan, also of an occasion that couldn't be read. */
      planOf: (gift: Item) =>
        gift.upcoming_occasion_id ? (occasionOf(gift)?.name ?? 'Occasion') : formatPlanOf(gift),
    }
  }, [allItems, occasionItems, rooms, activeYear, occasions, now])
}

const none: [] = []
