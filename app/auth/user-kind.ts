import type { User } from '~/app/core/backend/user'

type Someone = Pick<User, 'is_anonymous' | 'user_metadata'> | null | undefined

export const isGuestUser = (user: Someone) => user?.is_anonymous === true

export const isPermanentUser = (user: Someone) => !!user && !isGuestUser(user)

/** Somebody who gave only an e-mail address and has opened its link, but has no password yet. */
export const isPasswordSetupPending = (user: Someone) =>
  isPermanentUser(user) && user?.user_metadata.tov_email_first_password_pending === true
