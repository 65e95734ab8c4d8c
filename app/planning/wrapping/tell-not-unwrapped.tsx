/*
 * Shows one error notice for a whole batch of undos, with the gifts' names above the advice. The
 * errors decide the wording: either the gifts changed since, or the undo itself failed.
 */
import { DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { countOf } from '~/app/core/text/count-of'
import { toast } from '~/app/ui/notices/toast'
import type { Item } from '../records'

/** Names the gifts that stay wrapped after an undo: they changed since, or the undo never got through. */
export function tellNotUnwrapped(gifts: readonly Item[], errors: readonly unknown[]) {
  // One error of another kind is enough for the failure wording, as "changed since" would then not
  // hold for the whole batch. Conflicts alone leave this undefined.
  const failure = errors.find((error) => !(error instanceof DataIntegrityConflictError))
  const [title, advice] = failure
    ? [
        "Couldn't undo that wrapping change",
        describeRecoveryAction(failure, undefined, { mayHaveSaved: true }),
      ]
    : [
        `${countOf(gifts.length, 'gift has', 'gifts have')} changed since`,
        'The newer saved state was kept. Open the gift if you still want to change it.',
      ]
  toast.error(title, {
    description: (
      <>
        <strong className="block font-bold">{gifts.map(({ name }) => name).join(', ')}</strong>
        <span>{advice}</span>
      </>
    ),
  })
}
