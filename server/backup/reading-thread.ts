import { createHash } from 'node:crypto'
import { parentPort } from 'node:worker_threads'
import { BackupValidationError } from '~/app/account/backup/backup-file'
import { refuseTooLarge } from '~/app/account/backup/read-backup-file'
import { partsOf } from './household-parts'
import { restoredHousehold } from './restored-household'

export interface SentBackup {
  written: string
  userId: string
}

export type ReadBackup = ReturnType<typeof read>

parentPort?.on('message', (sent: SentBackup) => parentPort?.postMessage(answerTo(sent)))

function answerTo(sent: SentBackup) {
  try {
    return { found: read(sent) }
  } catch (error) {
    if (error instanceof BackupValidationError) return { found: { refused: error.message } }
    return { problem: String(error) }
  }
}

function read({ written, userId }: SentBackup) {
  refuseTooLarge(Buffer.byteLength(written))
  const { rows, wishes, ...household } = restoredHousehold(written, userId)
  return {
    ...household,
    digest: createHash('sha256').update(written).digest(),
    parts: rows.flatMap(([table, rows]) => partsOf(table, rows)),
    // At once, since each is compared with those that were there before.
    wishes: partsOf('personal_wishlist_items', wishes, Number.POSITIVE_INFINITY),
  }
}
