import type { User } from '~/app/core/backend/user'

/** What the server answers to somebody who wants their account deleted. */
export interface AccountDeletionResult {
  ok: boolean
  deletedAccount: boolean
  /** They have to sign in again first. */
  requiresReauth: boolean
  /** What to tell them. */
  error?: string
  /** The account is gone, but not yet all that belonged to it. */
  cleanupIncomplete: boolean
}

/** What somebody types to show that they mean it. */
export interface Confirmation {
  email: string
  confirm: string
}

export const CONFIRMATION_WORD = 'DELETE'

const FRESH_SIGN_IN_WINDOW_MS = 600_000

/** Whoever holds a device that has been signed in for long may not be its owner. */
export const isFreshSignIn = ({ last_sign_in_at }: Pick<User, 'last_sign_in_at'>, now: number) =>
  now - Date.parse(last_sign_in_at) <= FRESH_SIGN_IN_WINDOW_MS

export const isConfirmed = ({ email, confirm }: Confirmation, account: string | null) =>
  !!account?.trim() && sameForm(email) === sameForm(account) && confirm === CONFIRMATION_WORD

const sameForm = (address: string) => address.trim().toLowerCase()
