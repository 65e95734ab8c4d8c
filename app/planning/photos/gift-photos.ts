import { GIFT_PHOTO_REFERENCE_PREFIX } from './photo-reference'
import { privateFiles } from './private-files'

const server = () => import('./gift-photo.functions')

export const {
  upload: uploadGiftPhoto,
  signedUrl: createGiftPhotoSignedUrl,
  forgetUrl: invalidateGiftPhotoSignedUrl,
  remove: removeGiftPhoto,
  removeIfUnused: removeGiftPhotoIfUnused,
} = privateFiles({
  prefix: GIFT_PHOTO_REFERENCE_PREFIX,
  named: 'gift photo',
  short: 'photo',
  signedUrls: async (references) => (await server()).getGiftPhotoSignedUrls({ data: { references } }),
  cleanUp: async (reference) => (await server()).cleanupGiftPhotoIfUnused({ data: { reference } }),
})
