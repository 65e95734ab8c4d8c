import { SaveConfidenceStatus } from '~/app/ui/notices/save-confidence-status'
import type { FormSaving } from './use-form-saving'

interface SaveStateProps {
  form: Pick<FormSaving, 'state'>
  /** What is said where nothing was saved. */
  notSaved: string
}

/** Whether what was entered is safe, from the first try until it is. */
export function SaveState({ form: { state }, notSaved }: SaveStateProps) {
  const isSaving = state === 'syncing'
  return (
    <SaveConfidenceStatus
      state={isSaving ? 'syncing' : state && 'failed'}
      detail={state === 'unconfirmed' ? inDoubt : isSaving ? undefined : notSaved}
      canRetry
    />
  )
}

const inDoubt = 'The save could have succeeded. What you entered is still here, and is not saved twice.'
