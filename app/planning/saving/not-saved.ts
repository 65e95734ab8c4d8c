import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { refuse } from '~/app/ui/fields/form'
import type { SaveFailure } from './save-result'

/** What a form answers when its save failed, to be read at this field or, without one, above its buttons. */
export const notSaved = (field: PropertyKey | null, failed: string, { error }: Pick<SaveFailure, 'error'>) =>
  refuse(field, `${failed}. ${describeRecoveryAction(error, 'Try again.', { inForm: true })}`)
