import { type QueryFunctionContext, queryOptions, replaceEqualDeep, skipToken } from '@tanstack/react-query'
import { gone } from '~/app/core/backend/backend-error'
import { readRows } from '~/app/core/backend/data'
import type { Group, Order, Where } from '~/app/core/backend/request'
import { validOccasionYear } from '~/app/core/calendar/planning-years'
import { inSlices } from '~/app/core/in-slices'
import { fetchAllPages } from '../fetch-all-pages'
import { planningQueryKeys } from '../planning-query-keys'
import type { Item } from '../records'
import { toItem } from './to-item'

export const itemsQueryOptions = (householdId: string | null | undefined) =>
  queryOptions({
    queryKey: planningQueryKeys.items(householdId),
    queryFn: householdId ? (query) => fetchItems({ household_id: householdId }, shownBy(query)) : skipToken,
    ...asRead,
  })

/** The gifts that the busiest Christmas pages need, which is far less than all. */
export const operationalItemsQueryOptions = (householdId: string | null | undefined, year: number) =>
  queryOptions({
    queryKey: planningQueryKeys.christmasItems(householdId, year),
    queryFn: householdId
      ? (query) =>
          fetchItems({ household_id: householdId, either: buildOperationalItemsFilter(year) }, shownBy(query))
      : skipToken,
    ...asRead,
  })

/** What hasn't changed is found while the gifts are read, not all at once when they are there. */
const asRead = { staleTime: 30_000, structuralSharing: false }

const shownBy = ({ client, queryKey }: QueryFunctionContext) => client.getQueryData<Item[]>(queryKey)

function buildOperationalItemsFilter(year: number): Group[] {
  if (validOccasionYear(year) === null) throw new Error('Invalid active planning year.')
  return [
    { is_stash: true },
    { occasion: 'christmas', occasion_year: year },
    { occasion: 'christmas', occasion_year: null },
  ]
}

/** Whether a gift is one of those. */
export const isOperationalItem = (gift: Item, year: number) =>
  buildOperationalItemsFilter(year).some((group) =>
    Object.entries(group).every(([column, value]) => Reflect.get(gift, column) === value),
  )

/** Some gifts by their ids, the newest first. Those that are gone meanwhile are left out. */
export const fetchGifts = async (ids: string[]) => (ids.length ? fetchItems({ id: { in: ids } }) : [])

/** Gifts that are as they were `before` stay the same objects, and so does the list when all of them are. */
async function fetchItems(where: Where, before: Item[] = []): Promise<Item[]> {
  const known = new Map(before.map((gift) => [gift.id, gift]))
  const gifts = await fetchAllPages(
    async (from, to) => {
      const page = { offset: from, limit: to - from + 1 }
      const gifts: Item[] = []
      await inSlices(await readRows('items', { where, order: newestFirst, ...page }), (row) => {
        const gift = toItem(row)
        gifts.push(replaceEqualDeep(known.get(gift.id), gift))
      })
      return gifts
    },
    (gift) => gift.id,
  )
  const isSame = gifts.length === before.length && gifts.every((gift, place) => gift === before[place])
  return isSame ? before : gifts
}

export const newestFirst: Order<'created_at' | 'id'>[] = [
  { by: 'created_at', descending: true },
  { by: 'id', descending: true },
]

/** One gift as it is now. */
export async function fetchGift(itemId: string) {
  const gift = await findGift(itemId)
  if (!gift) throw gone('gift')
  return gift
}

/** The same, where nothing is an answer too. */
export async function findGift(itemId: string) {
  const [row] = await readRows('items', { where: { id: itemId } })
  return row ? toItem(row) : null
}
