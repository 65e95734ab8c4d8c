import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { lostWords, type TypedWords, typedNow } from '~/app/ui/typed/typed-words'
import { clearOnSignOut } from '../clear-local-session-data'

const name = 'tov.typed-words.v1'

clearOnSignOut(() => {
  lostWords.clear()
  tabStorage.remove(name)
})

/** Keeps in this tab what somebody is typing while their sign-in ends, unless they signed out in another tab. */
export function keepWordsForLater(userId: string | undefined) {
  if (!userId) return tabStorage.remove(name)
  const words = [...lostWords.read(), ...typedNow()].filter(({ entries }) => entries.length > 0)
  if (words.length > 0) tabStorage.write(name, JSON.stringify({ userId, words }))
}

/** Whether there is something to give back to whoever signs in again. */
export const hasWordsForLater = () => {
  const { userId } = Object(tabStorage.readJson(name))
  return !!userId && userId === endedSignIn.read()?.id
}

/** Not every page leads to the sign-in page by itself, but none goes on showing its forms. */
export const keepWordsWhenSignInEnds = () =>
  signIns.subscribe((session) => session || keepWordsForLater(endedSignIn.read()?.id))

/** Gives it back to the same person, until they close it. For anybody else it is gone. */
export function giveWordsBack() {
  const user = keptSignIn()?.user
  if (!user) return
  const kept: { userId?: string; words?: TypedWords[] } = Object(tabStorage.readJson(name))
  if (kept.userId !== user.id || !kept.words) return tabStorage.remove(name)
  lostWords.subscribe(() => lostWords.read().length === 0 && tabStorage.remove(name))
  lostWords.add(kept.words)
}
