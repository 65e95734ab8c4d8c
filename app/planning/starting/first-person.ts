import { ensureGuestSession } from '~/app/auth/guest-session'
import { isGuestUser } from '~/app/auth/user-kind'
import { readRows } from '~/app/core/backend/data'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { refuse } from '~/app/ui/fields/form'
import { findSamePerson } from '../duplicates/same-person'
import { updateChristmasSettings } from '../households/christmas-settings'
import { loadPlanningSpace } from '../households/planning-space'
import { createRoom } from '../saving/save-person'
import type { FirstPersonEntries } from './first-person-fields'
import { firstPersonRegistration } from './first-person-registration'

export function firstPersonProblem({ name, budget }: FirstPersonEntries) {
  if (!name.trim()) return refuse('name', 'Who are you buying for?')
  const amount = Number(budget)
  return Number.isFinite(amount) && amount >= 0 ? null : refuse('budget', 'Budget must be zero or more.')
}

/** What is saved of a first person. */
export const firstPersonValues = ({ name, budget }: FirstPersonEntries) => ({
  name: name.trim(),
  budget: Number(budget),
})

/**
 * Whether the list that was started on this device is in an account since, because the mailed link was opened on another
 * one. A new guest's list would take its place.
 */
export async function isInAccountByNow() {
  const user = await signIns.currentUser()
  return !user && endedSignIn.read()?.isMember === true
}

/** Adds the first person of whoever starts here, unless somebody of that name is on their list already. */
export async function saveFirstPerson(entries: FirstPersonEntries) {
  const { user, error } = await ensureGuestSession()
  if (!user) throw error

  const { household, christmasSettings } = await loadPlanningSpace()
  const person = firstPersonValues(entries)
  const people = await readRows('rooms', { where: { household_id: household.id } })
  const planned = people.filter(({ archived }) => !archived)
  if (findSamePerson(planned, person)) return

  await createRoom(household.id, person, planned)
  if (isGuestUser(user)) firstPersonRegistration.remember(user.id)
  if (christmasSettings?.updated_at && !christmasSettings.onboarding_completed) {
    const done = { onboarding_completed: true }
    await updateChristmasSettings(household.id, done, christmasSettings.updated_at).catch(() => {})
  }
}
