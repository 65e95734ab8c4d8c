import { useEffect, useState } from 'react'
import { cropScreenshotPhoto } from './crop-screenshot-photo'
import type { ScanProductCandidate } from './scan-product'

const none: ReadonlyMap<number, File> = new Map()

/** The photos of products that have no better one, cut out of their screenshot. All are there at once. */
export function useScreenshotCrops(image: File | null, products: readonly ScanProductCandidate[]) {
  const [crops, setCrops] = useState(none)
  useEffect(() => {
    if (!image || products.length === 0) return
    let isWanted = true
    const cut = products.map(async ({ catalogImageUrl, photoBounds }) =>
      !catalogImageUrl && photoBounds ? cropScreenshotPhoto(image, photoBounds) : null,
    )
    void Promise.all(cut).then((photos) => {
      if (isWanted) setCrops(new Map(photos.flatMap((photo, index) => (photo ? [[index, photo]] : []))))
    })
    return () => {
      isWanted = false
      setCrops(none)
    }
  }, [image, products])
  return crops
}
