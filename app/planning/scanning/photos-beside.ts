/*
 * Pairs products with photos greedily, nearest first, so that a photo goes to one product at most
 * and a product gets one photo at most. The answer keeps the order of the products, with bounds as
 * shares of the picture's width and height.
 */
import type { NamedPrice } from './picture-names'
import type { Place } from './picture-text'
import type { PhotoBounds } from './scan-product'

/** Which photo shows which product; null where none stands near it. */
export function photosBeside(
  products: readonly NamedPrice[],
  photos: readonly Place[],
  { width, height }: { width: number; height: number },
): (PhotoBounds | null)[] {
  const pairs = products.flatMap((product) =>
    photos.map((photo) => ({ product, photo, away: awayFrom(photo, product) })),
  )
  const found = new Map<NamedPrice, Place>()
  // Two infinite distances subtract to NaN, which sorting takes as equal.
  for (const { product, photo, away } of pairs.toSorted((one, other) => one.away - other.away)) {
    if (away === Number.POSITIVE_INFINITY || found.has(product) || [...found.values()].includes(photo))
      continue
    found.set(product, photo)
  }
  return products.map((product) => {
    const photo = found.get(product)
    if (!photo) return null
    const { left, top, right, bottom } = photo
    return {
      x: left / width,
      y: top / height,
      width: (right - left) / width,
      height: (bottom - top) / height,
    }
  })
}

function awayFrom(photo: Place, { place, tag }: NamedPrice) {
  const across = Math.max(
    0,
    photo.left - Math.max(place.right, tag.right),
    Math.min(place.left, tag.left) - photo.right,
  )
  const down = Math.max(
    0,
    photo.top - Math.max(place.bottom, tag.bottom),
    Math.min(place.top, tag.top) - photo.bottom,
  )
  // The larger it is, the further it reaches.
  const size = Math.min(photo.right - photo.left, photo.bottom - photo.top)
  // Level with the name or price, a photo of 100 by 200 that starts 50 to their right is 50 / 100
  // = 0.5 away. One that is off both sideways and up or down is never paired.
  return across > 0 && down > 0 ? Number.POSITIVE_INFINITY : (across + down) / size
}
