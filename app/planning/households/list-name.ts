import { formatDateTime } from '~/app/core/calendar/format-date'
import type { HouseholdSpace } from '../records'

/** What a list is called among all that somebody plans in. */
export function listName(list: HouseholdSpace, all: readonly HouseholdSpace[]) {
  const start = startAmongNamesakes(list, all)
  return start ? `${nameOf(list)} (started ${start})` : nameOf(list)
}

/** Tells lists of one name apart: one that came back from a backup always has another's. */
export const startAmongNamesakes = (list: HouseholdSpace, all: readonly HouseholdSpace[]) =>
  list.started_at && all.some((other) => other !== list && nameOf(other) === nameOf(list))
    ? formatDateTime(Date.parse(list.started_at))
    : null

/** Most households have the same name, so those of others are named after their owner. */
const nameOf = ({ household_name, member_role, owner_email }: HouseholdSpace) =>
  member_role !== 'owner' && owner_email ? `${owner_email}’s list` : household_name || 'Gift plan'
