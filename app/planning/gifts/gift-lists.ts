import type { QueryClient, QueryKey } from '@tanstack/react-query'
import { planningQueryKeys, upcomingOccasionGiftKeys } from '../planning-query-keys'
import type { Item } from '../records'
import { isOperationalItem } from './read-gifts'

/** Shows a gift as it was just saved on every list where it belongs, before any of them is read again. */
export const showGift = (queryClient: QueryClient, gift: Item) =>
  changeLists(queryClient, gift.household_id, (gifts, queryKey) => {
    const known = gifts.find(({ id }) => id === gift.id)
    // Another save may have overtaken the answer of this one.
    if (known && known.updated_at > gift.updated_at) return gifts
    const others = gifts.filter((other) => other !== known)
    if (!belongsOn(queryKey, gift)) return others
    const place = gifts.findIndex((other) => other === known || other.created_at < gift.created_at)
    return others.toSpliced(place < 0 ? others.length : place, 0, gift)
  })

/** Takes a gift that is gone off every list. */
export const hideGift = (queryClient: QueryClient, gift: Pick<Item, 'id' | 'household_id'>) =>
  changeLists(queryClient, gift.household_id, (gifts) => gifts.filter(({ id }) => id !== gift.id))

function changeLists(
  queryClient: QueryClient,
  householdId: string,
  change: (gifts: Item[], queryKey: QueryKey) => Item[],
) {
  const roots = [planningQueryKeys.items(householdId), upcomingOccasionGiftKeys.household(householdId)]
  const lists = roots.flatMap((queryKey) => queryClient.getQueriesData<Item[]>({ queryKey }))
  for (const [queryKey, gifts] of lists) {
    if (!gifts) continue
    // The list as a whole stays as old as it is.
    const updatedAt = queryClient.getQueryState(queryKey)?.dataUpdatedAt
    queryClient.setQueryData(queryKey, change(gifts, queryKey), { updatedAt })
  }
}

/**
 * A household has one list of all its gifts, one for each Christmas and each other occasion, and one for each gift
 * that is on none.
 */
function belongsOn([family, , occasionId, kind, about]: QueryKey, gift: Item) {
  if (family === 'upcoming-occasion-gifts') return occasionId === gift.upcoming_occasion_id
  if (kind === 'christmas-operational') return isOperationalItem(gift, Number(about))
  return kind === undefined || about === gift.id
}
