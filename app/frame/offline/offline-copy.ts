import { hashKey, onlineManager, type QueryClient } from '@tanstack/react-query'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { isOnline } from '~/app/core/network/is-online'
import { getActiveHouseholdId } from '~/app/planning/households/active-household'
import { getPlanningSpaceHouseholdId, isHouseholdQueryKey } from '~/app/planning/offline/household-queries'
import {
  type CachedQuery,
  type OfflinePlanningSnapshot,
  readOfflinePlanningSnapshot,
  writeOfflinePlanningSnapshot,
} from '~/app/planning/offline/offline-snapshot'
import { removeOfflineCopiesOfOthers } from '~/app/planning/offline/remove-snapshot'
import { planningQueryKeys } from '~/app/planning/planning-query-keys'

export const SNAPSHOT_WRITE_DELAY_MS = 250

/** Puts what the device kept where the pages look first. With a network it counts as old and is read anew. */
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
  return online
}

export const getRestoredQueryUpdatedAt = (savedUpdatedAt: number, online: boolean) =>
  online ? 0 : savedUpdatedAt

/** Keeps the device's copy up to date while there is a network. Returns how to stop. */
export function keepOfflineCopy(queryClient: QueryClient, userId: string) {
  let timer: ReturnType<typeof setTimeout>
  let copy = readOfflinePlanningSnapshot(userId)
  const write = () => {
    // Whoever signs out leaves no copy, also when an answer still comes in.
    const isSignedIn = keptSignIn()?.user.id === userId
    if (!isOnline() || !isSignedIn) return
    const { shown, others } = withCopied(collectCachedQueryResults(queryClient), copy)
    // Where not all has room, what is on the pages comes first.
    const written = writeOfflinePlanningSnapshot(userId, [...shown, ...others])
    copy = (written ?? (others.length > 0 && writeOfflinePlanningSnapshot(userId, shown))) || copy
  }
  const writeSoon = () => {
    clearTimeout(timer)
    if (isOnline()) timer = setTimeout(write, SNAPSHOT_WRITE_DELAY_MS)
  }
  const stopListening = queryClient.getQueryCache().subscribe((event) => {
    // The change version is asked for all the time and never kept.
    const isNews = event.type === 'updated' && event.action.type === 'success'
    if (isNews && event.query.queryKey[1] !== 'change-version') writeSoon()
  })
  writeSoon()
  return () => {
    stopListening()
    clearTimeout(timer)
  }
}

/** Also what was read once and could not be read again. */
const collectCachedQueryResults = (queryClient: QueryClient) =>
  queryClient
    .getQueryCache()
    .getAll()
    .filter(({ state }) => state.data !== undefined)
    .map(({ queryKey, state }) => ({ queryKey, data: state.data, updatedAt: state.dataUpdatedAt }))

/** What came from the copy and was not read again goes back into it, as old as it was. */
function withCopied(shown: CachedQuery[], copy: OfflinePlanningSnapshot | null) {
  const space = shown.find(({ queryKey }) => hashKey(queryKey) === hashKey(planningQueryKeys.space))
  const isSameHousehold = copy?.householdId === getPlanningSpaceHouseholdId(space?.data)
  const copied = new Map(
    (isSameHousehold && copy?.queries.map((query) => [hashKey(query.queryKey), query])) || [],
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
