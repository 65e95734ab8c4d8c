import { isGuestUser } from '~/app/auth/user-kind'
import type { User } from '~/app/core/backend/user'

/** Whose account it is, and so what can be done with it. A guest has nothing to come back to. */
export function describeAccountView(user: Pick<User, 'is_anonymous' | 'email' | 'user_metadata'>) {
  if (isGuestUser(user)) return { kind: 'guest', title: 'Guest mode' } as const
  return {
    kind: 'permanent',
    title: 'Account',
    email: user.email?.trim() || 'Email unavailable',
  } as const
}
