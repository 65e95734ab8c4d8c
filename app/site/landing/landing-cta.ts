/*
 * Turns the sign-in state into the landing page's call to action: where its main button leads,
 * what it says, and whether a login link belongs beside it.
 */
import { isGuestUser, isPermanentUser } from '~/app/auth/user-kind'
import type { User } from '~/app/core/backend/user'

/** What the landing page asks of whoever looks at it. */
export function landingCtaFor(user: User | null | undefined) {
  if (!isGuestUser(user) && !isPermanentUser(user)) {
    return {
      visitorKind: 'signed-out',
      primaryTo: '/start',
      primaryLabel: 'Start my gift list',
      showLogin: true,
    } as const
  }
  return {
    visitorKind: isGuestUser(user) ? 'guest' : 'permanent',
    primaryTo: '/all-plans',
    primaryLabel: 'Open my lists',
    showLogin: false,
  } as const
}
