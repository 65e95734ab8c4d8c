import { hashKey, onlineManager, type QueryClient } from '@tanstack/react-query'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { isOnline } from '~/app/core/network/is-online'
import { getActiveHouseholdId } from '~/app/planning/households/active-household'
import {
  getPlanningSpaceHouseholdId,
  isHouseholdQueryKey,
  isValidOfflineQueryData,
} from '~/app/planning/offline/household-queries'
import {
  type CachedQuery,
  type OfflinePlanningSnapshot,
  readOfflinePlanningSnapshot,
  writeOfflinePlanningSnapshot,
} from '~/app/planning/offline/offline-snapshot'
import { removeOfflineCopiesOfOthers } from '~/app/planning/offline/remove-snapshot'
import { isSomebodyGone } from '~/app/planning/people/read-people'
import { planningQueryKeys } from '~/app/planning/planning-query-keys'
import type { Room } from '~/app/planning/records'

export const SNAPSHOT_WRITE_DELAY_MS = 250

/** After that the copy is written anew though nothing changed: it says how old it is. */
const maxAge = 3_600_000

/**
 * Puts what the device kept where the pages look first, and gives it back. With a network it counts as old and is read
 * anew.
 */
export function restoreOfflineCopy(queryClient: QueryClient, userId: string) {
  const online = isOnline()
  if (!online) onlineManager.setOnline(false)
  removeOfflineCopiesOfOthers(userId)
  const copy = readOfflinePlanningSnapshot(userId)
  // Another tab may have kept another household, which must not show up in this one.
  const isWanted = [null, copy?.householdId].includes(getActiveHouseholdId())
  for (const { queryKey, data, updatedAt } of (isWanted && copy?.queries) || []) {
    const cached = queryClient.getQueryState(queryKey)
    if (cached?.data !== undefined && cached.dataUpdatedAt >= updatedAt) continue
    queryClient.setQueryData(queryKey, data, { updatedAt: getRestoredQueryUpdatedAt(updatedAt, online) })
  }
  return copy
}

const getRestoredQueryUpdatedAt = (savedUpdatedAt: number, online: boolean) => (online ? 0 : savedUpdatedAt)

/** Keeps the device's copy up to date while there is a network. Returns how to stop. */
export function keepOfflineCopy(
  queryClient: QueryClient,
  userId: string,
  restored: OfflinePlanningSnapshot | null,
) {
  let timer: ReturnType<typeof setTimeout>
  let isStopped = false
  let copy = restored
  /** One copy is written at a time, or an older one might come last. */
  let writing = Promise.resolve()
  // Data that is read again and hasn't changed stays the same object.
  let copied = dataOf(collectCachedQueryResults(queryClient).filter(({ updatedAt }) => !updatedAt))
  // Whoever signs out leaves no copy, also when an answer still comes in.
  const mayWrite = () => !isStopped && isOnline() && keptSignIn()?.user.id === userId
  const write = async () => {
    if (!mayWrite()) return
    const results = collectCachedQueryResults(queryClient)
    const householdId = getPlanningSpaceHouseholdId(queryClient.getQueryData(planningQueryKeys.space)) ?? ''
    const isNews = ({ queryKey, data }: CachedQuery) =>
      copied.get(hashKey(queryKey)) !== data && isValidOfflineQueryData(queryKey, data, householdId)
    if (copy && Date.now() - copy.savedAt < maxAge && !results.some(isNews)) return
    const { shown, others } = withCopied(results, copy)
    // Where not all has room, what is on the pages comes first.
    const written =
      (await writeOfflinePlanningSnapshot(userId, [...shown, ...others], mayWrite)) ??
      (others.length > 0 ? await writeOfflinePlanningSnapshot(userId, shown, mayWrite) : null)
    copy = written ?? copy
    // What a lost network kept from being written is still news when it comes back.
    if (mayWrite()) copied = dataOf(results)
  }
  const writeNext = () => {
    writing = writing.then(write)
  }
  const writeSoon = () => {
    clearTimeout(timer)
    if (isOnline()) timer = setTimeout(onceIdle, SNAPSHOT_WRITE_DELAY_MS, writeNext)
  }
  const stopListening = queryClient.getQueryCache().subscribe((event) => {
    // The change version is asked for all the time and never kept.
    const isNews = event.type === 'updated' && event.action.type === 'success'
    if (isNews && event.query.queryKey[1] !== 'change-version') writeSoon()
  })
  writeSoon()
  return () => {
    isStopped = true
    stopListening()
    clearTimeout(timer)
  }
}

/** What people do comes first. Safari can't tell when it is idle. */
const onceIdle = (work: () => void) =>
  'requestIdleCallback' in globalThis ? requestIdleCallback(work, { timeout: 5_000 }) : work()

const dataOf = (queries: CachedQuery[]) =>
  new Map(queries.map(({ queryKey, data }) => [hashKey(queryKey), data]))

/** Also what was read once and could not be read again. */
const collectCachedQueryResults = (queryClient: QueryClient) =>
  queryClient
    .getQueryCache()
    .getAll()
    .filter(({ state }) => state.data !== undefined)
    .map(({ queryKey, state }) => ({ queryKey, data: state.data, updatedAt: state.dataUpdatedAt }))

/** What came from the copy and was not read again goes back into it, as old as it was, while everybody is still there. */
function withCopied(shown: CachedQuery[], copy: OfflinePlanningSnapshot | null) {
  const space = shown.find(({ queryKey }) => hashKey(queryKey) === hashKey(planningQueryKeys.space))
  const householdId = getPlanningSpaceHouseholdId(space?.data)
  const peopleIn = (queries: CachedQuery[]) =>
    queries.find(({ queryKey }) => hashKey(queryKey) === hashKey(planningQueryKeys.rooms(householdId)))
      ?.data as Room[] | undefined
  const people = peopleIn(shown)
  const isStillGood =
    copy?.householdId === householdId && !(people && isSomebodyGone(peopleIn(copy.queries) ?? [], people))
  const copied = new Map(
    (isStillGood && copy?.queries.map((query) => [hashKey(query.queryKey), query])) || [],
  )
  return {
    shown: shown.map((query) => {
      const earlier = copied.get(hashKey(query.queryKey))
      copied.delete(hashKey(query.queryKey))
      return earlier && !query.updatedAt ? { ...query, updatedAt: earlier.updatedAt } : query
    }),
    others: [...copied.values()],
  }
}

/** Reads the household anew, once there is a network again. */
export function refreshHousehold(queryClient: QueryClient) {
  const householdId = getPlanningSpaceHouseholdId(queryClient.getQueryData(planningQueryKeys.space))
  return queryClient.invalidateQueries({
    predicate: ({ queryKey }) => isHouseholdQueryKey(queryKey, householdId ?? 'none'),
  })
}
