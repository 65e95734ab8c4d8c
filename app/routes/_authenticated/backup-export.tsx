/*
 * Serves the backup page at /backup-export, as part of the account section and below the signed-in
 * guard.
 */
import { createFileRoute } from '@tanstack/react-router'
import { BackupExportPage } from '~/app/account/backup/backup-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/backup-export')({
  staticData: { address: 'plain', section: 'account', ofOneList: true },
  head: pageHead({ title: 'Backup & Export' }),
  component: BackupExportPage,
})
