import { BACKUP_MAX_BYTES, type BackupPreview, BackupValidationError } from './backup-file'
import { validateBackupDocument } from './validate-backup'

/** What is in a file that somebody chose. Nothing leaves the device. */
export async function readBackupFile(file: Blob): Promise<BackupPreview> {
  refuseTooLarge(file.size)
  return readBackupBytes(new Uint8Array(await file.arrayBuffer()))
}

export async function readBackupBytes(bytes: Uint8Array): Promise<BackupPreview> {
  if (bytes.length === 0) throw new BackupValidationError('The selected backup file is empty.')
  refuseTooLarge(bytes.length)
  return readBackupText(decode(bytes))
}

export const readBackupText = (written: string) => validateBackupDocument(parseBackup(written))

export function refuseTooLarge(size: number) {
  if (size > BACKUP_MAX_BYTES) throw new BackupValidationError('Backup files must be 10 MB or smaller.')
}

function decode(bytes: Uint8Array) {
  try {
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes)
  } catch {
    throw new BackupValidationError('Backup file must be valid UTF-8 JSON.')
  }
}

export function parseBackup(written: string): unknown {
  try {
    return JSON.parse(written)
  } catch {
    throw new BackupValidationError('Backup file is not valid JSON.')
  }
}
