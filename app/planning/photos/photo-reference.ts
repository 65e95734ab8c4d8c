/** What a gift holds in `image` for a private photo: this prefix, then the path of the file. */
export const GIFT_PHOTO_REFERENCE_PREFIX = 'gift-photo:'
export const RECEIPT_PHOTO_REFERENCE_PREFIX = 'receipt-photo:'

export const GIFT_PHOTO_MAX_BYTES = 5_242_880

export const isGiftPhotoReference = (value: string | null | undefined): value is `gift-photo:${string}` =>
  !!value?.startsWith(GIFT_PHOTO_REFERENCE_PREFIX)
export const isReceiptPhotoReference = (
  value: string | null | undefined,
): value is `receipt-photo:${string}` => !!value?.startsWith(RECEIPT_PHOTO_REFERENCE_PREFIX)

/** An image that may be copied to another gift or shown to anybody. */
export const publicGiftImageSource = (value: string | null | undefined) =>
  value && !isGiftPhotoReference(value) ? value : null

export const parseGiftPhotoReference = (reference: string) =>
  pathAfter(GIFT_PHOTO_REFERENCE_PREFIX, reference)
export const parseReceiptPhotoReference = (reference: string) =>
  pathAfter(RECEIPT_PHOTO_REFERENCE_PREFIX, reference)

/** The path within a reference, or null when it has no such form. */
function pathAfter(prefix: string, reference: string) {
  const path = reference.slice(prefix.length)
  return reference.startsWith(prefix) && isPhotoPath(path) ? path : null
}

const uuid = '[0-9a-fA-F]{8}-[0-9a-fA-F]{4}-[1-5][0-9a-fA-F]{3}-[89abAB][0-9a-fA-F]{3}-[0-9a-fA-F]{12}'
const photoPath = new RegExp(`^${uuid}/${uuid}--${uuid}\\.(jpg|png|webp|gif)$`)

/** Household, uploader and file: `household/uploader--file.jpg`. */
export const isPhotoPath = (path: string) => photoPath.test(path)
