import { deleteRows } from '~/app/core/backend/data'
import { dataIntegrityConflict, requireRevision } from '~/app/core/data-integrity/data-integrity'
import { removeGiftPhoto } from '../photos/gift-photos'
import { isGiftPhotoReference, isReceiptPhotoReference } from '../photos/photo-reference'
import { removeReceiptPhoto } from '../photos/receipt-photos'

/** Deletes a gift, if it still is as it was last seen. Its photo and receipt go too, unless another gift has them. */
export async function deleteGift(itemId: string, expectedUpdatedAt: string | null | undefined) {
  const revision = requireRevision(expectedUpdatedAt, 'gift')
  const where = { id: itemId, updated_at: revision }
  const [deleted] = await deleteRows('items', where, { returning: ['image', 'receipt_image'] })
  if (!deleted) throw dataIntegrityConflict('gift')
  const { image, receipt_image } = deleted
  if (isGiftPhotoReference(image)) void removeGiftPhoto(image)
  if (isReceiptPhotoReference(receipt_image)) void removeReceiptPhoto(receipt_image)
}
