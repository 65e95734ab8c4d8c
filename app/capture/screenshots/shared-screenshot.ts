/*
 * Opens a picture that was shared into the phone app and works out what people are told about it.
 * The picture and the text the phone recognised are asked for together. Text from the phone wins;
 * only without it is the picture read here. The status then depends on where text was found and on
 * whether the photo can be saved.
 */
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { dataUrlToImageFile, readImageText } from './read-image-text'

/** What the phone apps tell of a picture that was shared into them. Older apps lack some of it. */
export interface SharedImageReceiver {
  getSharedImageDataUrl?: () => Promise<{ dataUrl?: string; mimeType?: string }>
  recognizeSharedImageText?: () => Promise<{ text?: string }>
}

interface SharedScreenshot {
  /** Shows the picture; null when the app no longer has it. */
  preview: string | null
  /** The picture, where it can be kept with the gifts. */
  photo: File | null
  photoError: string
  text: string
  status: string
}

/**
 * Exported because useImportScreenshot shows it too, when openSharedScreenshot rejects.
 */
export const notOpened = 'Screenshot received, but it could not be opened here.'

export async function openSharedScreenshot(receiver: SharedImageReceiver): Promise<SharedScreenshot> {
  // A failed recognition counts as no text, but a failure to get the picture rejects the whole
  // call and is left to the caller.
  const [image, onPhone] = await Promise.all([
    receiver.getSharedImageDataUrl?.(),
    receiver.recognizeSharedImageText?.().catch(() => null),
  ])
  const preview = image?.dataUrl || null
  const { photo, photoError } = await photoOf(preview, image?.mimeType)
  const shown = { preview, photo, photoError }
  const textOnPhone = onPhone?.text?.trim()
  if (textOnPhone) return { ...shown, text: textOnPhone, status: foundOn('on this device', shown) }
  if (!preview) return { ...shown, text: '', status: notOpened }
  // A picture that cannot be saved may still be readable, so its data URL is turned into a blob
  // when there is no photo.
  const text = await readImageText(photo ?? (await (await fetch(preview)).blob()))
  return { ...shown, text, status: text ? foundOn('in the screenshot', shown) : notFound(shown) }
}

async function photoOf(dataUrl: string | null, type?: string) {
  if (!dataUrl) return { photo: null, photoError: '' }
  try {
    // The await has to stay: returning the bare promise would let a rejection slip past the catch
    // below.
    return { photo: await dataUrlToImageFile(dataUrl, type), photoError: '' }
  } catch (error) {
    const fallback = 'The shared photo cannot be saved. Choose another image and try again.'
    return { photo: null, photoError: describeRecoveryAction(error, fallback) }
  }
}

type Photo = Pick<SharedScreenshot, 'photo' | 'photoError'>

function foundOn(place: string, { photo, photoError }: Photo) {
  if (photo) return `Text found ${place}. The shared photo will be saved with the imported gift.`
  // With neither photo nor error no picture came along, only its text, so the message does not
  // mention a photo.
  return photoError
    ? `Text found ${place}. The gift can still be imported, but the photo will not be saved: ${photoError}`
    : `Text found ${place}. Review the product details, then add them to the queue.`
}

function notFound({ photo, photoError }: Photo) {
  if (photoError) return `Screenshot received, but the photo will not be saved: ${photoError}`
  return `${photo ? 'Photo received and ready to save' : 'Screenshot received'}. I couldn't read the visible text automatically, so you can type or paste the product details below.`
}
