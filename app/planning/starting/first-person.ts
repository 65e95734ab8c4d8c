import { ensureGuestSession } from '~/app/auth/guest-session'
import { isGuestUser } from '~/app/auth/user-kind'
import { readRows } from '~/app/core/backend/data'
import { updateChristmasSettings } from '../households/christmas-settings'
import { loadPlanningSpace } from '../households/planning-space'
import { createRoom } from '../people/save-person'

export function firstPersonProblem(name: string, budget: string) {
  if (!name.trim()) return 'Who are you buying for?'
  const amount = Number(budget)
  return Number.isFinite(amount) && amount >= 0 ? null : 'Budget must be zero or more.'
}

/** Adds a guest's first person, unless somebody is on the list already. */
export async function saveFirstPerson(values: { name: string; budget: number }) {
  const { user, error } = await ensureGuestSession()
  if (!user) throw error
  if (!isGuestUser(user)) return

  const { household, christmasSettings } = await loadPlanningSpace()
  if (household.owner_user_id !== user.id) throw new Error("This is somebody else's household.")
  const where = { household_id: household.id }
  const anybody = await readRows('rooms', { columns: ['id'], where, limit: 1 })
  if (anybody.length > 0) return

  await createRoom(household.id, values, [])
  if (christmasSettings?.updated_at && !christmasSettings.onboarding_completed) {
    const done = { onboarding_completed: true }
    await updateChristmasSettings(household.id, done, christmasSettings.updated_at).catch(() => {})
  }
}
