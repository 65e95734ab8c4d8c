import type { Item } from '../records'
import { GIFT_PHOTO_REFERENCE_PREFIX, isGiftPhotoReference } from './photo-reference'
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

export const resolveGiftPhotoImages = (items: Item[]) => Promise.all(items.map(resolveGiftPhotoImage))

/** Gives a private photo an address that shows it, and keeps what the gift really holds beside it. */
export const resolveGiftPhotoImage = async (item: Item): Promise<Item> =>
  isGiftPhotoReference(item.image)
    ? { ...item, image: await createGiftPhotoSignedUrl(item.image), image_reference: item.image }
    : item
