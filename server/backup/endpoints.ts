import { BACKUP_MAX_BYTES } from '~/app/account/backup/backup-file'
import { countAttempt } from '../auth/attempts'
import { ownerOf } from '../auth/owner'
import { bytesOf } from '../http/bytes-of'
import type { Endpoint, Endpoints } from '../http/endpoint'
import { networkOf } from '../http/networks'
import { refusal } from '../http/refusal'
import { onBehalfOf, takingTurns } from '../turns'
import { restoreBackup } from './restore-backup'

/** For people in their browser only: no connected application makes households. */
const restore: Endpoint = async (request, service) => {
  const { user_id: userId, email } = await service.database.asServer((query) => ownerOf(query, request))
  // Asked before anything is read: anybody can be a guest, as often as they like.
  if (!email) throw refusal('backup_restore_registered_account_required')
  await countAttempt(request, service, 'backup', userId)
  // Anybody can have many accounts.
  return onBehalfOf(networkOf(request), () =>
    inTurn(async () => {
      // Within the body, each quotation mark of the text takes two characters.
      const body = await bytesOf(request, 2 * BACKUP_MAX_BYTES)
      return Response.json(await restoreBackup(service.database, userId, body))
    }),
  )
}

// Each holds some ten megabytes, for as long as a weak signal takes to send them.
const inTurn = takingTurns(4)

export const backupEndpoints: Endpoints = { 'POST /procedures/restore_tovera_backup': restore }
