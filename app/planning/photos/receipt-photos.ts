import { RECEIPT_PHOTO_REFERENCE_PREFIX } from './photo-reference'
import { privateFiles } from './private-files'

const server = () => import('./receipt-photo.functions')

export const {
  upload: uploadReceiptPhoto,
  signedUrl: createReceiptPhotoSignedUrl,
  remove: removeReceiptPhoto,
  removeIfUnused: removeReceiptPhotoIfUnused,
} = privateFiles({
  prefix: RECEIPT_PHOTO_REFERENCE_PREFIX,
  named: 'receipt',
  short: 'receipt',
  signedUrls: async (references) => (await server()).getReceiptPhotoSignedUrls({ data: { references } }),
  cleanUp: async (reference) => (await server()).cleanupReceiptPhotoIfUnused({ data: { reference } }),
})
