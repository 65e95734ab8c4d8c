/*
 * Shows below the form how its save is going: a problem to correct, a save under way, a failed
 * one, or one whose outcome is unknown. The state comes from useItemForm, and useDoubt tells
 * whether an unconfirmed gift is being looked for, which hides the syncing notice and changes the
 * advice.
 */
import { Button } from '~/app/ui/button'
import { FormProblem, useDoubt } from '~/app/ui/fields/form'
import { SaveConfidenceStatus } from '~/app/ui/notices/save-confidence-status'
import type { ItemForm } from './use-item-form'

interface SaveNoticesProps {
  form: Pick<ItemForm, 'state' | 'forgetFailure'>
}

/** Whether what was entered is safe, and what to do when that isn't sure. */
export function SaveNotices({ form: { state, forgetFailure } }: SaveNoticesProps) {
  const { isInDoubt: isLookedFor, forget } = useDoubt()
  const isUnconfirmed = state === 'unconfirmed'
  return (
    <>
      <FormProblem />
      {state === 'syncing' && !isLookedFor && <SaveConfidenceStatus state="syncing" />}
      {state === 'failed' && (
        <SaveConfidenceStatus
          state="failed"
          detail="The save did not finish. Your entries remain here."
          canRetry
        />
      )}
      {isUnconfirmed && (
        <>
          <SaveConfidenceStatus
            state="failed"
            detail="The save could have succeeded. Check your list before retrying, to avoid adding this gift twice."
          />
          <p className="text-small">
            {isLookedFor
              ? 'Keep this open, and it is looked for and saved once your connection is back.'
              : 'Check whether this gift appears in your list. Only retry if the gift was not saved.'}
          </p>
          <Button
            type="button"
            variant="outline"
            onClick={() => {
              // While the state is unconfirmed, save in useItemForm returns at once, so a retry
              // needs this step first. The doubt has its own forget, which may be absent.
              forgetFailure()
              forget?.()
            }}
          >
            I checked my gift list. Retry saving
          </Button>
        </>
      )}
    </>
  )
}
