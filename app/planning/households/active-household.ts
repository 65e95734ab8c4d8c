import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'
import { isTyping } from '~/app/ui/typed/typed-words'

const storedName = 'tovera:active-household:v1'
const storages = [tabStorage, deviceStorage]

/**
 * The household this tab shows, else the one this device looked at last: a wish, checked against the person's
 * households. Another tab's choice must not change the list that somebody is typing into, nor that of a guest the list
 * their account opens with.
 */
export function getActiveHouseholdId() {
  const chosen = householdIn(tabStorage.read(storedName))
  if (chosen) return chosen
  const open = householdIn(openHere)
  // Whoever was let into their family's since would look at an empty list for as long as the page is open.
  if (open) return isInUse() ? open : null
  return householdIn(deviceStorage.read(storedName))
}

/** Whether something may be on its way into the open list: typed, or found on a page that adds gifts. */
const isInUse = () => isTyping() || !['/christmas', '/birthdays'].includes(location.pathname)

/** What this page opened without having been asked for it. */
let openHere: string | undefined

/** Answers how to undo it. */
export function setActiveHouseholdId(householdId: string) {
  const before = storages.map((storage) => storage.read(storedName))
  for (const storage of storages) storage.write(storedName, wishFor(householdId))
  return () => {
    for (const [place, storage] of storages.entries()) {
      const wish = before[place]
      if (wish) storage.write(storedName, wish)
      else storage.remove(storedName)
    }
  }
}

/**
 * Keeps what planning has opened with. One's own household outlasts the page only if it was chosen: whoever is let into
 * their family's later looks for that one.
 */
export function keepActiveHousehold(householdId: string, role = 'owner') {
  const isChosen = storages.some((storage) => storage.read(storedName)?.startsWith(wishFor(householdId)))
  if (isChosen || role !== 'owner') setActiveHouseholdId(householdId)
  else openHere = wishFor(householdId)
}

export function clearActiveHouseholdId() {
  openHere = undefined
  for (const storage of storages) storage.remove(storedName)
}

const householdIn = (wish: string | null | undefined) =>
  wish?.startsWith(wishFor('')) ? (wish.split(' ')[1] ?? null) : null

const wishFor = (householdId: string) => `${keptSignIn()?.user.id} ${householdId}`
