/*
 * Keeps a household's planning data on the device and brings it back. Writing picks the recent and
 * valid queries, puts the most needed first, turns them into text piece by piece and stores it if
 * the whole fits. Reading goes the other way and checks each query again, since it may have aged
 * or been damaged meanwhile. A copy that fails is removed as a whole, not repaired.
 */
import { MS_PER_DAY } from '~/app/core/calendar/local-date'
import { readLongText, writeLongText } from '~/app/core/device-storage/long-text'
import { inSlices } from '~/app/core/in-slices'
import { portableGift } from '../gifts/portable-gift'
import { getPlanningSpaceHouseholdId, isValidOfflineQueryData } from './household-queries'
import { packedText, unpacked } from './packed-lists'
import { offlineSnapshotKey, removeOfflinePlanningSnapshot } from './remove-snapshot'
import { isListOf, isNonBlank, isRecord } from './shapes'

/** What the device keeps of a household, so that its plans open before the network answers. */
export interface OfflinePlanningSnapshot {
  version: 1
  userId: string
  householdId: string
  savedAt: number
  queries: CachedQuery[]
}

export interface CachedQuery {
  queryKey: readonly unknown[]
  data: unknown
  /**
   * In milliseconds. Each query ages by itself, but a single one that is too old makes the stored
   * copy invalid.
   */
  updatedAt: number
}

const maxQueries = 32
const maxBytes = 3_000_000

/**
 * Writes the copy of a large household bit by bit, so that nobody's press waits for it. It takes the place of the one
 * before at once, when it is whole and still may: a browser that ends meanwhile leaves that one as it was.
 */
export async function writeOfflinePlanningSnapshot(
  userId: string,
  cachedQueries: readonly CachedQuery[],
  mayWrite = () => true,
) {
  const name = offlineSnapshotKey(userId)
  const snapshot = buildOfflinePlanningSnapshot(userId, cachedQueries)
  if (!name || !snapshot) return null
  const parts: string[] = []
  let bytes = 0
  // Gathers and measures all parts before any is stored, so a copy that is too large leaves the
  // one before untouched.
  await inSlices(textOf(snapshot), (part) => {
    parts.push(part)
    bytes += sizeOf(part)
  })
  return bytes <= maxBytes && (await writeLongText(name, parts, mayWrite)) ? snapshot : null
}

/**
 * Puts the JSON together by hand, so that a large household isn't turned into text in one go.
 * `slice(0, -1)` cuts the closing brace off, so that `{"version":1}` would go on as
 * `{"version":1,"queries":[`. The braces and brackets left open are closed by the later pieces.
 */
function* textOf({ queries, ...about }: OfflinePlanningSnapshot) {
  yield `${JSON.stringify(about).slice(0, -1)},"queries":[`
  for (const [place, { data, ...query }] of queries.entries()) {
    yield `${place > 0 ? ',' : ''}${JSON.stringify(query).slice(0, -1)},"data":`
    yield* packedText(data)
    yield '}'
  }
  yield ']}'
}

/**
 * Gives null for a missing copy as for a bad one, and clears whatever is left under the user's
 * name.
 */
export function readOfflinePlanningSnapshot(userId: string, now = Date.now()) {
  const name = offlineSnapshotKey(userId)
  const text = name && readLongText(name)
  const snapshot = text && fits(text) ? withUnpackedData(parsed(text)) : null
  if (isValidOfflinePlanningSnapshot(snapshot, userId, now)) return snapshot
  removeOfflinePlanningSnapshot(userId)
  return null
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return null
  }
}

/**
 * Unpacks before the validity check, which expects plain lists of records. Data of another shape
 * goes on unchanged and is refused there.
 */
const withUnpackedData = (snapshot: unknown) =>
  isRecord(snapshot) && isListOf(snapshot.queries, isRecord)
    ? { ...snapshot, queries: snapshot.queries.map((query) => ({ ...query, data: unpacked(query.data) })) }
    : snapshot

/** Most texts say by their length alone whether they fit. */
const fits = (text: string) =>
  text.length * 3 <= maxBytes || (text.length <= maxBytes && sizeOf(text) <= maxBytes)

/**
 * UTF-8 takes one to three bytes for each unit of `length`. So a text of 1,000,000 units surely
 * fits and one of more than 3,000,000 surely doesn't; only those between need to be encoded for
 * measuring.
 */
const sizeOf = (text: string) => new TextEncoder().encode(text).length

/** The planning data of the household on screen, the most needed first. */
function buildOfflinePlanningSnapshot(
  userId: string,
  cachedQueries: readonly CachedQuery[],
  now = Date.now(),
): OfflinePlanningSnapshot | null {
  const recent = cachedQueries.filter((query) => isValidOfflineUpdatedAt(query.updatedAt, now))
  // The planning space names the household, so without a recent one there is no copy at all.
  const space = recent.find(isPlanningSpace)
  const householdId = getPlanningSpaceHouseholdId(space?.data)
  if (!userId.trim() || !householdId) return null
  const queries = recent
    .filter(({ queryKey, data }) => isValidOfflineQueryData(queryKey, data, householdId))
    .sort((one, other) => rank(one) - rank(other) || other.updatedAt - one.updatedAt)
    .slice(0, maxQueries)
    .map(withoutPrivateFiles)
  return { version: 1, userId: userId.trim(), householdId, savedAt: now, queries }
}

const isPlanningSpace = ({ queryKey }: { queryKey?: unknown }) =>
  Array.isArray(queryKey) && queryKey.length === 1 && queryKey[0] === 'planning-space'

function withoutPrivateFiles(query: CachedQuery): CachedQuery {
  const { queryKey, data } = query
  if (queryKey[0] !== 'planning' || queryKey[1] !== 'items' || !Array.isArray(data)) return query
  return { ...query, data: data.map(portableGift) }
}

/**
 * The place in this list is the rank: rooms have 1, traditions 4, and equal ranks go by the
 * newest. A family that passes the validity check must stand here, as a missing one would get -1
 * and come first.
 */
const families = ['planning-space', 'planning rooms', 'planning items', 'birthday-planning', 'traditions']

const rank = ({ queryKey: [family, kind] }: CachedQuery) =>
  families.indexOf(family === 'planning' ? `planning ${kind}` : String(family))

function isValidOfflinePlanningSnapshot(
  value: unknown,
  userId: string,
  now = Date.now(),
): value is OfflinePlanningSnapshot {
  if (!isRecord(value)) return false
  const { version, householdId, savedAt, queries } = value
  return (
    version === 1 &&
    value.userId === userId.trim() &&
    isNonBlank(householdId) &&
    isPast(savedAt, now) &&
    isListOf(
      queries,
      ({ queryKey, data, updatedAt }) =>
        Array.isArray(queryKey) &&
        isValidOfflineUpdatedAt(updatedAt, now) &&
        isValidOfflineQueryData(queryKey, data, householdId),
    ) &&
    queries.length <= maxQueries &&
    queries.some(isPlanningSpace)
  )
}

/** Data older than a week misleads more than it helps. */
const isValidOfflineUpdatedAt = (time: unknown, now = Date.now()) =>
  isPast(time, now) && now - time <= 7 * MS_PER_DAY

/**
 * A time ahead of now is refused too, as after a clock was set back.
 */
const isPast = (time: unknown, now: number): time is number =>
  typeof time === 'number' && time > 0 && time <= now
