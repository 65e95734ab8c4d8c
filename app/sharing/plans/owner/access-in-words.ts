/*
 * Puts somebody's access into one line for the lists of collaborators and invitations, and marks
 * archived people wherever they are named.
 */
import { PLAN_PERMISSION_LABELS } from '../plan-address'
import type { GivenAccess, PlanSharePerson } from './plan-shares'

/** "Shop together · Grandma, Grandad · gifts for Grandad stay hidden". */
export function accessInWords(
  { permissionLevel, roomIds, keptSecret }: GivenAccess,
  people: readonly PlanSharePerson[],
  nobody: string,
) {
  // Names follow the order of people, not of roomIds; an id that isn't in the list is passed over.
  const included = people.filter(({ id }) => roomIds.includes(id))
  const access = `${PLAN_PERMISSION_LABELS[permissionLevel]} · ${namesOf(included) || nobody}`
  return keptSecret.length > 0 ? `${access} · gifts for ${namesOf(keptSecret)} stay hidden` : access
}

const namesOf = (people: readonly PlanSharePerson[]) =>
  people.map((person) => markArchived(person)).join(', ')

export const markArchived = ({ name, archived }: PlanSharePerson, text = name) =>
  archived ? `${text} (archived)` : text
