import { z } from 'zod/mini'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { tabStorage } from '~/app/core/device-storage/device-storage'

const name = 'tov.way-back.v1'
const wayBack = z.object({ userId: z.string(), page: z.string() })

/** Leads to the sign-in page; a member whose sign-in has ended comes back to their page afterwards. */
export function askToSignInAgain(page = location.pathname + location.search) {
  const userId = endedSignIn.read()?.id
  if (userId) tabStorage.write(name, JSON.stringify({ userId, page }))
  location.replace('/login')
}

/** Where to go after signing in: to the page that the same person was on, unless they asked for another. */
export function pageAfterSignIn(goal: string) {
  const { data } = wayBack.safeParse(tabStorage.readJson(name))
  tabStorage.remove(name)
  return goal === '/christmas' && data && data.userId === keptSignIn()?.user.id ? data.page : goal
}
