import { toast } from '~/app/ui/notices/toast'
import { failureKind } from './failure-kind'
import { describeRecoveryAction } from './recovery-advice'

/**
 * Says which change failed, and what to do. Perhaps only the answer got lost: whoever reads that nothing was saved presses
 * again, and takes back what was.
 */
export function tellFailedChange(failed: string | undefined, error: unknown, advice?: string) {
  toast.error(failed ?? general(error), {
    description: describeRecoveryAction(error, advice, { mayHaveSaved: true }),
  })
}

const general = (error: unknown) =>
  failureKind(error) === 'no connection' ? "We couldn't confirm that this was saved" : "That didn't work"
