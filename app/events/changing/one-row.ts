import { BackendError } from '~/app/core/backend/backend-error'
import { signIns } from '~/app/core/backend/sign-in'
import { DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { causeOf } from '~/app/core/recovery/failure-kind'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { unconfirmedMessage } from '~/app/planning/saving/not-saved'
import { reasonOf } from '~/app/planning/saving/save-result'

/**
 * The only row that a change touched. None means that the event was changed elsewhere: every change names the revision
 * it was made against.
 */
export async function onlyChangedRow<Row>(change: Promise<Row[]>, failed: string, changedElsewhere: string) {
  const [row, ...others] = await change.catch((cause) => {
    throw new Error(failed, { cause })
  })
  if (row === undefined || others.length > 0) {
    throw new Error(changedElsewhere, { cause: new DataIntegrityConflictError('event') })
  }
  return row
}

/**
 * Advice after a failed change of an event, for people. Why it failed says more than the sentence of the operation: an
 * event that another tab changed first has to be refreshed, and a lost answer may have been a yes.
 */
export const describeEventFailure = (error: unknown, fallback: string, { inForm = false } = {}) =>
  inForm && mayBeSaved(error)
    ? unconfirmedMessage
    : describeRecoveryAction(causeOf(error), fallback, {
        mayHaveSaved: true,
        inForm,
      })

/** Whether the answer to a change got lost. What wasn't even sent has no other cause than itself. */
export const mayBeSaved = (error: unknown) =>
  error instanceof Error && !!error.cause && reasonOf(error.cause) === 'unconfirmed'

/** The signed-in account, as the server knows it now. */
export async function requirePermanentUserId() {
  const refuse = (cause: unknown): never => {
    throw new Error('A permanent account is required.', { cause })
  }
  const user = await signIns.currentUser().catch(refuse)
  return user && !user.is_anonymous
    ? user.id
    : refuse(new BackendError('The sign-in ended.', { status: 401 }))
}

/** Null for guests, for visitors, and while nobody can say. */
export const permanentUserId = () => requirePermanentUserId().catch(() => null)
