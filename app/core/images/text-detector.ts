declare global {
  var TextDetector: (new () => { detect: (image: ImageBitmapSource) => Promise<DetectedText[]> }) | undefined
}

export interface DetectedText {
  rawValue: string
  boundingBox: Pick<DOMRectReadOnly, 'left' | 'top' | 'bottom'>
}

/** What the browser itself offers to find the text of a picture; few do yet. */
export function textDetector() {
  const Detector = globalThis.TextDetector
  if (!Detector || typeof createImageBitmap !== 'function') return null
  return async (image: Blob) => {
    const picture = await createImageBitmap(image)
    try {
      return await new Detector().detect(picture)
    } finally {
      picture.close()
    }
  }
}
