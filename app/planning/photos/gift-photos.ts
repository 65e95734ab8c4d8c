/*
 * Sets up the private store for gift photos, with photoToKeep preparing each file and server
 * functions signing and deleting.
 */
import { photoToKeep } from './photo-file'
import { GIFT_PHOTO_REFERENCE_PREFIX } from './photo-reference'
import { privateFiles } from './private-files'

/**
 * Imported on the first call, not together with this module.
 */
const server = () => import('./gift-photo.functions')

export const giftPhotos = privateFiles({
  prefix: GIFT_PHOTO_REFERENCE_PREFIX,
  named: 'gift photo',
  short: 'photo',
  prepare: photoToKeep,
  signedUrls: async (references) => (await server()).getGiftPhotoSignedUrls({ data: { references } }),
  cleanUp: async (reference) => (await server()).cleanupGiftPhotoIfUnused({ data: { reference } }),
})

/**
 * These work detached from the object, as none uses `this`.
 */
export const {
  upload: uploadGiftPhoto,
  signedUrl: createGiftPhotoSignedUrl,
  remove: removeGiftPhoto,
  removeIfUnused: removeGiftPhotoIfUnused,
} = giftPhotos
