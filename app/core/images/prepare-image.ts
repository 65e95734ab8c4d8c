export const PREPARED_IMAGE_MAX_BYTES = 921_600

const longestSide = 1800

/** An image as a JPEG on white, small enough to have its text read. */
export async function prepareImageDataUrl(file: Blob) {
  if (typeof document === 'undefined') throw new Error('Receipt reading is only available in the app.')
  const image = await decode(file)
  const scale = Math.min(1, longestSide / Math.max(image.naturalWidth, image.naturalHeight))
  for (const factor of [1, 0.85, 0.7]) {
    const canvas = drawOnWhite(image, scale * factor)
    for (const quality of [0.82, 0.72, 0.62, 0.52, 0.42]) {
      const jpeg = await encode(canvas, quality)
      if (jpeg.size <= PREPARED_IMAGE_MAX_BYTES) return readAsDataUrl(jpeg)
    }
  }
  throw new Error('This receipt is too detailed to prepare safely for OCR. Try a closer, simpler photo.')
}

async function decode(file: Blob) {
  const address = URL.createObjectURL(file)
  const image = new Image()
  image.src = address
  try {
    await image.decode()
    return image
  } catch {
    throw new Error("We couldn't open that receipt image.")
  } finally {
    URL.revokeObjectURL(address)
  }
}

function drawOnWhite(image: HTMLImageElement, scale: number) {
  const canvas = document.createElement('canvas')
  canvas.width = Math.max(1, Math.round(image.naturalWidth * scale))
  canvas.height = Math.max(1, Math.round(image.naturalHeight * scale))
  const context = canvas.getContext('2d')
  if (!context) throw notPrepared()
  context.fillStyle = '#ffffff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(image, 0, 0, canvas.width, canvas.height)
  return canvas
}

const encode = (canvas: HTMLCanvasElement, quality: number) =>
  new Promise<Blob>((done, fail) =>
    canvas.toBlob((jpeg) => (jpeg ? done(jpeg) : fail(notPrepared())), 'image/jpeg', quality),
  )

const readAsDataUrl = (jpeg: Blob) =>
  new Promise<string>((done, fail) => {
    const reader = new FileReader()
    reader.onload = () => (typeof reader.result === 'string' ? done(reader.result) : fail(notPrepared()))
    reader.onerror = () => fail(notPrepared())
    reader.readAsDataURL(jpeg)
  })

const notPrepared = () => new Error("We couldn't prepare that receipt for reading.")
