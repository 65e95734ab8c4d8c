import { ensureGuestSession } from '~/app/auth/guest-session'
import { isGuestUser } from '~/app/auth/user-kind'
import { readRows } from '~/app/core/backend/data'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { refuse } from '~/app/ui/fields/form'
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

/** Adds a guest's first person, unless somebody is on the list already. */
export async function saveFirstPerson(entries: FirstPersonEntries) {
  const { user, error } = await ensureGuestSession()
  if (!user) throw error
  if (!isGuestUser(user)) return

  const { household, christmasSettings } = await loadPlanningSpace()
  if (household.owner_user_id !== user.id) throw new Error("This is somebody else's household.")
  const where = { household_id: household.id }
  const anybody = await readRows('rooms', { columns: ['id'], where, limit: 1 })
  if (anybody.length > 0) return

  await createRoom(household.id, firstPersonValues(entries), [])
  firstPersonRegistration.remember(user.id)
  if (christmasSettings?.updated_at && !christmasSettings.onboarding_completed) {
    const done = { onboarding_completed: true }
    await updateChristmasSettings(household.id, done, christmasSettings.updated_at).catch(() => {})
  }
}
