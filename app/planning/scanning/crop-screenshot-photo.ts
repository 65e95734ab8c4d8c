import { encodeJpeg } from '~/app/core/images/redraw-image'
import { validateGiftPhotoFile } from '../photos/photo-file'
import type { PhotoBounds } from './scan-product'

/** The part of a screenshot that shows a product; null where there is none that can be kept. */
export async function cropScreenshotPhoto(image: Blob, bounds: PhotoBounds) {
  const picture = await createImageBitmap(image).catch(() => null)
  if (!picture) return null
  try {
    const part = cropRectangle(bounds, picture)
    if (!part) return null
    const canvas = document.createElement('canvas')
    canvas.width = part.width
    canvas.height = part.height
    canvas
      .getContext('2d')
      ?.drawImage(picture, part.x, part.y, part.width, part.height, 0, 0, part.width, part.height)
    const photo = new File([await encodeJpeg(canvas, 0.88)], 'gift-product-photo.jpg', { type: 'image/jpeg' })
    return validateGiftPhotoFile(photo).ok ? photo : null
  } catch {
    return null
  } finally {
    picture.close()
  }
}

/** In whole pixels within the picture, or null for bounds that make no sense. */
export function cropRectangle(bounds: PhotoBounds, picture: { width: number; height: number }) {
  const [x, right] = side(bounds.x, bounds.width, picture.width)
  const [y, bottom] = side(bounds.y, bounds.height, picture.height)
  return right > x && bottom > y ? { x, y, width: right - x, height: bottom - y } : null
}

const side = (start: number, length: number, whole: number) =>
  [start, start + length].map((part) => Math.round(Math.min(1, Math.max(0, part)) * whole)) as [
    number,
    number,
  ]
