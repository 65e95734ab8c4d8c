import { BackendError } from '~/app/core/backend/backend-error'
import { post } from '~/app/core/backend/post'
import { isRefusal } from '~/app/core/backend/refused'
import type { BackupPreview } from './backup-file'
import { canonicalJson } from './canonical-json'

interface RestoreResult {
  ok: true
  household_id: string
  household_name: string
  backup_version: 6 | 7
  counts: Record<string, unknown>
}

/** Has the server make a new household of a backup. */
export async function restoreBackup({ backup }: BackupPreview): Promise<RestoreResult> {
  const answer = await post<unknown>('/procedures/restore_tovera_backup', {
    _backup_text: canonicalJson(backup),
  })
  if (isRestoreResult(answer)) return answer
  throw new Error('The recovery result was not valid.')
}

function isRestoreResult(answer: unknown): answer is RestoreResult {
  const result: Partial<RestoreResult> = Object(answer)
  return (
    result.ok === true &&
    typeof result.household_id === 'string' &&
    typeof result.household_name === 'string' &&
    (result.backup_version === 6 || result.backup_version === 7) &&
    typeof result.counts === 'object' &&
    result.counts !== null &&
    !Array.isArray(result.counts)
  )
}

const advice: Record<string, string> = {
  backup_restore_already_restored: 'This exact backup has already been restored to your account.',
  backup_restore_registered_account_required:
    'Create or sign in to a permanent account before restoring a backup.',
}

export function restoreAdvice(error: unknown) {
  if (isRefusal(error)) return error.message
  const known = error instanceof BackendError && advice[error.code ?? '']
  return (
    known ||
    "We couldn't confirm whether the backup was restored. Check your households before trying again. Your existing household hasn't been replaced."
  )
}
