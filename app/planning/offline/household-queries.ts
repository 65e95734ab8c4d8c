/*
 * Decides which cached queries belong to a household and whether their data has the shape to be
 * kept offline. The key is checked first, then the rows by the kind of query, and one bad row
 * refuses the whole list. The offline copy uses these checks both when it is written and when it
 * is read.
 */
import { isListOf, isNonBlank, isRecord } from './shapes'

/** The household that a loaded planning space shows. */
export function getPlanningSpaceHouseholdId(data: unknown) {
  const household = isRecord(data) ? data.household : null
  return isRecord(household) && isNonBlank(household.id) ? household.id.trim() : null
}

/** Whether a query holds planning data of this household. */
export function isHouseholdQueryKey(queryKey: readonly unknown[], householdId: string) {
  // Traditions name the household in second place, the planning families in third. The key of a
  // planning space names none, so it passes for any household and its data has to tell.
  const [family, second, third] = queryKey
  const household = householdId.trim()
  if (!household) return false
  if (family === 'planning-space') return queryKey.length === 1
  if (family === 'traditions') return second === household
  return (family === 'planning' || family === 'birthday-planning') && third === household
}

/** Whether the data is what such a query gives, with not a row of another household. */
export function isValidOfflineQueryData(queryKey: readonly unknown[], data: unknown, householdId: string) {
  if (!isHouseholdQueryKey(queryKey, householdId)) return false
  const [family, kind] = queryKey
  if (family === 'planning-space') return getPlanningSpaceHouseholdId(data) === householdId
  if (family === 'traditions') return isTraditions(data, householdId)

  const isOwn = (row: Record<string, unknown>) => isNonBlank(row.id) && row.household_id === householdId
  const isPlan = (row: Record<string, unknown>) => isNonBlank(row.room_id) && Number.isInteger(row.year)
  switch (`${family} ${kind}`) {
    case 'planning rooms':
    case 'birthday-planning party-expenses':
    case 'birthday-planning received-gifts':
      return isListOf(data, isOwn)
    case 'planning items':
      // Gifts looked at one by one would crowd out the rest.
      if (queryKey.includes('gift-detail')) return false
      return isListOf(data, (row) => isOwn(row) && isTextList(row.room_ids))
    case 'birthday-planning plans':
      return isListOf(data, (row) => isOwn(row) && isPlan(row))
    case 'birthday-planning plan-index':
      return isListOf(data, (row) => isNonBlank(row.id) && isPlan(row))
    default:
      // A kind without a case above is refused, so a new query stays out of the copy until it gets
      // one.
      return false
  }
}

const isTextList = (value: unknown) =>
  Array.isArray(value) && value.every((entry) => typeof entry === 'string')

function isTraditions(data: unknown, householdId: string) {
  if (!isRecord(data)) return false
  const ids = new Set<unknown>()
  const isTradition = (row: Record<string, unknown>) => {
    ids.add(row.id)
    return isNonBlank(row.id) && row.household_id === householdId
  }
  // The order matters: checking the traditions fills `ids`, and an occurrence passes only if its
  // tradition is among them. Occurrences checked first would find the set empty and be refused.
  return (
    isListOf(data.traditions, isTradition) &&
    isListOf(
      data.occurrences,
      (row) => isNonBlank(row.id) && ids.has(row.tradition_id) && Number.isInteger(row.occasion_year),
    )
  )
}
