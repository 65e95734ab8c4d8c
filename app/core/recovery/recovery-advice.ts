import { type FailureKind, failureKind } from './failure-kind'

/** How long a success message that offers "Undo" stays. */
export const UNDO_TOAST_DURATION_MS = 8000

interface Circumstances {
  mayHaveSaved?: boolean
  /** It is said in the form itself, whose entries a refresh would take away. */
  inForm?: boolean
}

/** What to do after a failure, and whether anything was saved: one sentence for people. */
export function describeRecoveryAction(
  error: unknown,
  fallback = 'Your saved information is unchanged. Try again.',
  { mayHaveSaved, inForm }: Circumstances = {},
) {
  const kind = failureKind(error)
  if (kind === 'refused' && error instanceof Error) return error.message
  const known = advice[kind]
  if (!known) return fallback
  return (inForm && known.inForm) || (mayHaveSaved && known.whenMaybeSaved) || known.say
}

interface Advice {
  say: string
  whenMaybeSaved?: string
  inForm: string
}

const advice: Partial<Record<FailureKind, Advice>> = {
  'signed out': {
    say: 'Sign in again, then retry this action. Your saved information is unchanged.',
    whenMaybeSaved: 'Sign in again, then refresh to check whether this change was saved.',
    inForm: 'Your sign-in has ended. Sign in again, then save this once more.',
  },
  'lost race': {
    say: 'This changed somewhere else first. Refresh the latest version, then try again.',
    inForm: 'This changed somewhere else first. What you typed is still here: check it and try again.',
  },
  gone: {
    say: 'It may have been deleted or moved while this page was open.',
    inForm: 'It may have been deleted or moved while this page was open. You can still copy what you typed.',
  },
  'no rights': {
    say: 'Your access or assignment has changed. Refresh this view before trying again.',
    inForm: "Your access has changed, so this can't be saved here. You can still copy what you typed.",
  },
  'no connection': {
    say: 'Check your connection and try again. Your saved information is unchanged.',
    whenMaybeSaved:
      'Check your connection, then refresh to see whether the change was saved before retrying.',
    inForm: 'Check your connection and try again. What you typed is still here.',
  },
  'too much': {
    say: 'Something here is too long or too large. Shorten it, then try again. Your saved information is unchanged.',
    inForm:
      'Something here is too long or too large. What you typed is still here: shorten it and try again.',
  },
}
