import { deleteRows } from '~/app/core/backend/data'
import { dataIntegrityConflict, requireRevision } from '~/app/core/data-integrity/data-integrity'

/** Deletes a gift, if it still is as it was last seen. */
export async function deleteGift(itemId: string, expectedUpdatedAt: string | null | undefined) {
  const revision = requireRevision(expectedUpdatedAt, 'gift')
  const where = { id: itemId, updated_at: revision }
  const [deleted] = await deleteRows('items', where, { returning: ['id'] })
  if (!deleted) throw dataIntegrityConflict('gift')
}
