import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'

const storedName = 'tovera:active-household:v1'

/**
 * The household this tab shows, else the one this device looked at last: a wish, checked against the person's
 * households. Another tab's choice must not change the list that somebody is typing into, nor that of a guest the list
 * their account opens with.
 */
export const getActiveHouseholdId = () => remembered()[0] ?? null

/** Whether it belongs to somebody else, who may end it. */
export const isOfSomebodyElse = () => remembered()[1] === 'co_planner'

function remembered() {
  const mine = `${keptSignIn()?.user.id} `
  const wish = [tabStorage, deviceStorage]
    .map((storage) => storage.read(storedName))
    .find((stored) => stored?.startsWith(mine))
  return wish?.slice(mine.length).split(' ') ?? []
}

export function setActiveHouseholdId(householdId: string, role = 'owner') {
  const wish = `${keptSignIn()?.user.id} ${householdId} ${role}`
  for (const storage of [tabStorage, deviceStorage]) storage.write(storedName, wish)
}

export function clearActiveHouseholdId() {
  for (const storage of [tabStorage, deviceStorage]) storage.remove(storedName)
}
