import { readAsDataUrl } from '~/app/core/images/read-as-data-url'
import { textDetector } from '~/app/core/images/text-detector'
import { validateGiftPhotoFile } from '~/app/planning/photos/photo-file'
import { phoneTextRecognition } from '~/app/planning/receipts/text-recognition'

/** What the phone apps take. */
const phoneLimit = 10_485_760

/** The text on a picture, read on this device; empty where nothing here can read, or there is none. */
export async function readImageText(image: Blob) {
  const found = (await textDetector()?.(image)) ?? []
  const text = found
    .map(({ rawValue }) => rawValue.trim())
    .filter(Boolean)
    .join('\n')
  if (text) return text
  const recognise = phoneTextRecognition()
  if (!recognise || image.size > phoneLimit) return ''
  return String((await recognise(await readAsDataUrl(image))) ?? '').trim()
}

/** A picture that was shared into the app, as a photo that can be kept with a gift. */
export async function dataUrlToImageFile(dataUrl: string, type?: string) {
  if (!dataUrl.startsWith('data:image/')) throw new Error('The shared photo could not be read as an image.')
  const image = await (await fetch(dataUrl)).blob()
  const named = (type || image.type).trim().toLowerCase()
  const file = new File([image], 'shared-gift-image', { type: named === 'image/jpg' ? 'image/jpeg' : named })
  const check = validateGiftPhotoFile(file)
  if (!check.ok) throw new Error(check.message || 'The shared photo cannot be saved.')
  return file
}
