import { createHash } from 'node:crypto'
import { parentPort } from 'node:worker_threads'
import { BackupValidationError } from '~/app/account/backup/backup-file'
import { parseBackup, refuseTooLarge } from '~/app/account/backup/read-backup-file'
import { partsOf, weightOf } from './household-parts'
import { restoredHousehold } from './restored-household'

export interface SentBackup {
  /** The request as it came: even its text takes a while to read. */
  body: Uint8Array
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

function read({ body, userId }: SentBackup) {
  const written = textIn(body)
  const length = Buffer.byteLength(written)
  refuseTooLarge(length)
  const { rows, wishes, ...household } = restoredHousehold(written, userId)
  return {
    ...household,
    /** What all this will count as among what the account holds, or a little more. */
    weight: length + rows.reduce((sum, [table, rows]) => sum + weightOf(table, rows), 1000 * wishes.length),
    digest: createHash('sha256').update(written).digest(),
    parts: rows.flatMap(([table, rows]) => partsOf(table, rows)),
    // At once, since each is compared with those that were there before.
    wishes: partsOf('personal_wishlist_items', wishes, Number.POSITIVE_INFINITY),
  }
}

function textIn(body: Uint8Array) {
  const { _backup_text } = Object(parseBackup(Buffer.from(body).toString()))
  return typeof _backup_text === 'string' ? _backup_text : ''
}
