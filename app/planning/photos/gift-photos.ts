import type { Item } from '../records'
import { photoToKeep } from './photo-file'
import { GIFT_PHOTO_REFERENCE_PREFIX, isGiftPhotoReference } from './photo-reference'
import { privateFiles } from './private-files'

const server = () => import('./gift-photo.functions')

export const giftPhotos = privateFiles({
  prefix: GIFT_PHOTO_REFERENCE_PREFIX,
  named: 'gift photo',
  short: 'photo',
  prepare: photoToKeep,
  signedUrls: async (references) => (await server()).getGiftPhotoSignedUrls({ data: { references } }),
  cleanUp: async (reference) => (await server()).cleanupGiftPhotoIfUnused({ data: { reference } }),
})

export const {
  upload: uploadGiftPhoto,
  signedUrl: createGiftPhotoSignedUrl,
  remove: removeGiftPhoto,
  removeIfUnused: removeGiftPhotoIfUnused,
} = giftPhotos

export const resolveGiftPhotoImages = (items: Item[]) => Promise.all(items.map(resolveGiftPhotoImage))

/** Gives a private photo an address that shows it, and keeps what the gift really holds beside it. */
export const resolveGiftPhotoImage = async (item: Item): Promise<Item> =>
  isGiftPhotoReference(item.image)
    ? { ...item, image: await createGiftPhotoSignedUrl(item.image), image_reference: item.image }
    : item
