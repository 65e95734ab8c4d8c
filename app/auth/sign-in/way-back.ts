import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { keepWordsForLater } from './words-for-later'

const name = 'tov.way-back.v1'

/** Leads to the sign-in page; a member whose sign-in has ended comes back to their page afterwards. */
export function askToSignInAgain(page = location.pathname + location.search) {
  const userId = endedSignIn.read()?.id
  if (userId) tabStorage.write(name, JSON.stringify({ userId, page }))
  keepWordsForLater(userId)
  location.replace('/login')
}

/** Where to go after signing in: to the page that the same person was on, unless they asked for another. */
export function pageAfterSignIn(goal: string) {
  const { userId, page } = Object(tabStorage.readJson(name))
  tabStorage.remove(name)
  const isTheirs = typeof page === 'string' && userId === keptSignIn()?.user.id
  return goal === '/christmas' && isTheirs ? page : goal
}
