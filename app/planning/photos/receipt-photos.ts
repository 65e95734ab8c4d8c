/*
 * Sets up a store for receipts with addresses and uploads of its own. Its receiptToKeep leaves a
 * receipt unchanged unless it exceeds GIFT_PHOTO_MAX_BYTES.
 */
import { receiptToKeep } from './photo-file'
import { RECEIPT_PHOTO_REFERENCE_PREFIX } from './photo-reference'
import { privateFiles } from './private-files'

/**
 * Defers loading the server functions until one is needed.
 */
const server = () => import('./receipt-photo.functions')

export const receiptPhotos = privateFiles({
  prefix: RECEIPT_PHOTO_REFERENCE_PREFIX,
  named: 'receipt',
  short: 'receipt',
  prepare: receiptToKeep,
  signedUrls: async (references) => (await server()).getReceiptPhotoSignedUrls({ data: { references } }),
  cleanUp: async (reference) => (await server()).cleanupReceiptPhotoIfUnused({ data: { reference } }),
})

export const {
  upload: uploadReceiptPhoto,
  signedUrl: createReceiptPhotoSignedUrl,
  remove: removeReceiptPhoto,
  removeIfUnused: removeReceiptPhotoIfUnused,
} = receiptPhotos
