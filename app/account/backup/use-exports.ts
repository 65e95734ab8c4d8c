/*
 * Turns data that the page's query already holds into a file, a full backup or a gift spreadsheet,
 * and hands it to shareOrDownloadFile. Both exports run through the same exportFile and the same
 * once, so isExporting stands for either of them. The code that writes each format is imported
 * only when its export starts.
 */
import type { UseQueryResult } from '@tanstack/react-query'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import type { BackupData } from './backup-data'
import { BackupValidationError } from './backup-file'
import { isDismissed, shareOrDownloadFile } from './share-or-download-file'

/** Makes files of what the page has read, one at a time. */
export function useExports(backupData: UseQueryResult<BackupData>) {
  const [isExporting, once] = useOnce()

  const exportFile = (writer: () => Promise<(data: BackupData) => File>, what: string, done: string) =>
    once(async () => {
      try {
        // What somebody changed in another tab is on its way already.
        const { data } = backupData.isFetching
          ? await backupData.refetch({ cancelRefetch: false, throwOnError: true })
          : backupData
        // With nothing read there is nothing to export, and the attempt ends without a file or a
        // message.
        if (!data) return
        const write = await writer()
        const file = write(data)
        const way = await shareOrDownloadFile(file, file.name)
        toast.success(way === 'shared' ? `${done} ready to share` : `${done} exported`)
      } catch (error) {
        // shareOrDownloadFile passes on the AbortError of a closed share sheet, so it lands here
        // and ends quietly instead of being reported as a failed export.
        if (isDismissed(error)) return
        // The message of a BackupValidationError is shown as it stands, such as the one about a
        // household too large for one file. Other errors are put into words by
        // describeRecoveryAction.
        const description =
          error instanceof BackupValidationError ? error.message : describeRecoveryAction(error)
        toast.error(`Couldn't export the ${what}`, { description })
      }
    })

  return {
    isExporting,
    exportFullBackup: () =>
      exportFile(async () => (await import('./write-backup')).writeBackup, 'backup', 'Backup'),
    exportGiftSpreadsheet: () =>
      exportFile(
        async () => (await import('./gift-spreadsheet')).writeGiftSpreadsheet,
        'spreadsheet',
        'Spreadsheet',
      ),
  }
}
