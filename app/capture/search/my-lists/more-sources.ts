import type { QueryFunction, QueryKey } from '@tanstack/react-query'
import type { SearchEntry } from './index/search-entry'

/**
 * What account holders find besides the people, gifts and occasions of their household. The search reads every source
 * that stands here and does without one that fails. Another subject joins with one line:
 *
 *     source(personalWishlistQuery, (wishes) => wishes.map(wishEntry)),
 *     source(sharedOccasionsQuery, (occasions, today) => occasions.map((one) => sharedOccasionEntry(one, today))),
 */
export const MORE_SOURCES: readonly Source[] = []

type Source = ReturnType<typeof source>

interface Query<Data> {
  queryKey: QueryKey
  queryFn?: QueryFunction<Data>
}

export const source =
  <Data>({ queryKey, queryFn }: Query<Data>, entriesOf: (data: Data, today: string) => SearchEntry[]) =>
  (today: string) => ({
    queryKey,
    queryFn,
    select: (data: unknown) => entriesOf(data as Data, today),
  })
