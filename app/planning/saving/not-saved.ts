import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { doubt, refuse } from '~/app/ui/fields/form'
import { reasonOf, type SaveFailure } from './save-result'

/**
 * What a form answers when its save failed, to be read at this field or, without one, above its buttons. After a lost
 * answer it is sent again: that must not do the same thing twice.
 */
export function notSaved(field: PropertyKey | null, failed: string, { error }: Pick<SaveFailure, 'error'>) {
  const advice = describeRecoveryAction(error, 'Try again.', { inForm: true })
  return refuseOrDoubt(field, `${failed}. ${advice}`, error)
}

/** The same in words of the form's own. */
export const refuseOrDoubt = (field: PropertyKey | null, message: string, error: unknown) =>
  reasonOf(error) === 'unconfirmed' ? doubt(field, unconfirmedMessage) : refuse(field, message)

export const waitingMessage =
  "This isn't saved yet. Keep this open, and it is saved once your connection is back."

export const unconfirmedMessage =
  "We couldn't confirm that this was saved. Keep this open, and it is looked for and saved once your connection is back."
