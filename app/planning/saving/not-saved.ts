import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { doubt, refuse } from '~/app/ui/fields/form'
import { reasonOf, type SaveFailure } from './save-result'

/**
 * What a form answers when its save failed, to be read at this field or, without one, above its buttons. After a lost
 * answer it is sent again: that must not do the same thing twice.
 */
export function notSaved(field: PropertyKey | null, failed: string, { error }: Pick<SaveFailure, 'error'>) {
  if (reasonOf(error) === 'unconfirmed') return doubt(field, unconfirmedMessage)
  return refuse(field, `${failed}. ${describeRecoveryAction(error, 'Try again.', { inForm: true })}`)
}

export const waitingMessage =
  "This isn't saved yet. Keep this open, and it is saved once your connection is back."

export const unconfirmedMessage =
  "We couldn't confirm that this was saved. Keep this open, and it is looked for and saved once your connection is back."
