/*
 * Turns a picture into a JPEG data URL within a limit of bytes. It is decoded once, then drawn and
 * encoded from the best size and quality downwards until one result fits. Failures on the way
 * become messages that people can read.
 */
import { readAsDataUrl } from './read-as-data-url'
import { decodeImage, drawOnWhite, encodeJpeg, scaleTo } from './redraw-image'

export const PREPARED_IMAGE_MAX_BYTES = 921_600

const longestSide = 1800

/** An image as a JPEG on white, small enough to have its text read. */
export async function prepareImageDataUrl(file: Blob) {
  if (typeof document === 'undefined') throw new Error('Receipt reading is only available in the app.')
  const image = await decodeImage(file).catch(() => {
    throw new Error("We couldn't open that receipt image.")
  })
  const jpeg = await smallEnough(image).catch(() => {
    throw notPrepared()
  })
  if (jpeg)
    return readAsDataUrl(jpeg).catch(() => {
      throw notPrepared()
    })
  throw new Error('This receipt is too detailed to prepare safely for OCR. Try a closer, simpler photo.')
}

async function smallEnough(image: HTMLImageElement) {
  // A photo 3600 pixels long has a scale of 0.5, so its longest side is tried at 1800, 1530 and
  // 1260.
  for (const factor of [1, 0.85, 0.7]) {
    const canvas = drawOnWhite(image, scaleTo(image, longestSide) * factor)
    for (const quality of [0.82, 0.72, 0.62, 0.52, 0.42]) {
      const jpeg = await encodeJpeg(canvas, quality)
      if (jpeg.size <= PREPARED_IMAGE_MAX_BYTES) return jpeg
    }
  }
  return null
}

const notPrepared = () => new Error("We couldn't prepare that receipt for reading.")
