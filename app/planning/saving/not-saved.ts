import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { refuse } from '~/app/ui/fields/form'
import { reasonOf, type SaveFailure } from './save-result'

/** What a form answers when its save failed, to be read at this field or, without one, above its buttons. */
export function notSaved(field: PropertyKey | null, failed: string, { error }: Pick<SaveFailure, 'error'>) {
  const advice = describeRecoveryAction(error, 'Try again.', { inForm: true })
  return refuse(field, `${reasonOf(error) === 'unconfirmed' ? inDoubt : failed}. ${advice}`)
}

const inDoubt = "We couldn't confirm that this was saved"
