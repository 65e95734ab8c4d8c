import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'

const storedName = 'tovera:active-household:v1'

/**
 * The household this tab shows, else the one this device looked at last: a wish, checked against the person's
 * households. Another tab's choice must not change the list that somebody is typing into, nor that of a guest the list
 * their account opens with.
 */
export function getActiveHouseholdId() {
  const mine = `${keptSignIn()?.user.id} `
  const wish = [tabStorage, deviceStorage]
    .map((storage) => storage.read(storedName))
    .find((stored) => stored?.startsWith(mine))
  return wish?.slice(mine.length) ?? null
}

export function setActiveHouseholdId(householdId: string) {
  const wish = `${keptSignIn()?.user.id} ${householdId}`
  for (const storage of [tabStorage, deviceStorage]) storage.write(storedName, wish)
}

export function clearActiveHouseholdId() {
  for (const storage of [tabStorage, deviceStorage]) storage.remove(storedName)
}
