/**
 * Whether a file is a picture, and whole: asked to show a damaged one, browsers show the part that is left and
 * call it loaded.
 */
export async function isWholeImage(file: Blob) {
  try {
    const picture = await createImageBitmap(file)
    picture.close()
    return true
  } catch {
    return false
  }
}

/** A picture as a JPEG, upright and on white. What else the file told, such as the place, is gone. */
export async function redrawImage(file: Blob, longestSide: number) {
  const image = await decodeImage(file)
  return encodeJpeg(drawOnWhite(image, scaleTo(image, longestSide)), 0.85)
}

export async function decodeImage(file: Blob) {
  const address = URL.createObjectURL(file)
  const image = new Image()
  image.src = address
  try {
    await image.decode()
    return image
  } finally {
    URL.revokeObjectURL(address)
  }
}

export const scaleTo = (image: HTMLImageElement, longestSide: number) =>
  Math.min(1, longestSide / Math.max(image.naturalWidth, image.naturalHeight))

export function drawOnWhite(image: HTMLImageElement, scale: number) {
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(image.naturalWidth * scale))
  canvas.height = Math.max(1, Math.round(image.naturalHeight * scale))
  const context = canvas.getContext('2d')
  if (!context) throw new Error('This browser has no room to draw the picture.')
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.imageSmoothingQuality = 'high'
  context.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas
}

export const encodeJpeg = (canvas: HTMLCanvasElement, quality: number) =>
  new Promise<Blob>((done, fail) =>
    canvas.toBlob(
      (jpeg) => (jpeg ? done(jpeg) : fail(new Error('This browser could not write the picture.'))),
      'image/jpeg',
      quality,
    ),
  )
