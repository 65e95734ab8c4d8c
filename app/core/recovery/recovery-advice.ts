import { BackendError } from '../backend/backend-error'

/** How long a success message that offers "Undo" stays. */
export const UNDO_TOAST_DURATION_MS = 8000

/** What to do after a failure, and whether anything was saved: one sentence for people. */
export function describeRecoveryAction(
  error: unknown,
  fallback = 'Your saved information is unchanged. Try again.',
  { mayHaveSaved = false } = {},
) {
  if (isRefusal(error)) return error.message
  const failure = failureText(error)
  const known = advice.find(({ words }) => words.test(failure))
  if (!known) return fallback
  return (mayHaveSaved && known.whenMaybeSaved) || known.say
}

/** A rule of the database that says no, and in a sentence why. */
const isRefusal = (error: unknown): error is BackendError =>
  error instanceof BackendError && error.code === 'P0001' && error.message.endsWith('.')

function failureText(error: unknown) {
  if (error instanceof Error) return error.message
  return typeof error === 'string' ? error : ''
}

const advice: { words: RegExp; say: string; whenMaybeSaved?: string }[] = [
  {
    words: /auth|jwt|session|sign[ -]?in/i,
    say: 'Sign in again, then retry this action. Your saved information is unchanged.',
    whenMaybeSaved: 'Sign in again, then refresh to check whether this change was saved.',
  },
  {
    words: /conflict|stale|revision|changed since|already changed|409/i,
    say: 'This changed somewhere else first. Refresh the latest version, then try again.',
  },
  {
    words: /permission|not allowed|forbidden|access|assigned to someone else|42501/i,
    say: 'Your access or assignment has changed. Refresh this view before trying again.',
  },
  {
    words: /network|fetch|offline|connection|timeout|timed out/i,
    say: 'Check your connection and try again. Your saved information is unchanged.',
    whenMaybeSaved:
      'Check your connection, then refresh to see whether the change was saved before retrying.',
  },
]
