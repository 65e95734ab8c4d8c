import { type FailureKind, failureKind } from './failure-kind'

/** How long a success message that offers "Undo" stays. */
export const UNDO_TOAST_DURATION_MS = 8000

/** What to do after a failure, and whether anything was saved: one sentence for people. */
export function describeRecoveryAction(
  error: unknown,
  fallback = 'Your saved information is unchanged. Try again.',
  { mayHaveSaved = false } = {},
) {
  const kind = failureKind(error)
  if (kind === 'refused' && error instanceof Error) return error.message
  const known = advice[kind]
  if (!known) return fallback
  return (mayHaveSaved && known.whenMaybeSaved) || known.say
}

const advice: Partial<Record<FailureKind, { say: string; whenMaybeSaved?: string }>> = {
  'signed out': {
    say: 'Sign in again, then retry this action. Your saved information is unchanged.',
    whenMaybeSaved: 'Sign in again, then refresh to check whether this change was saved.',
  },
  'lost race': {
    say: 'This changed somewhere else first. Refresh the latest version, then try again.',
  },
  'no rights': {
    say: 'Your access or assignment has changed. Refresh this view before trying again.',
  },
  'no connection': {
    say: 'Check your connection and try again. Your saved information is unchanged.',
    whenMaybeSaved:
      'Check your connection, then refresh to see whether the change was saved before retrying.',
  },
}
