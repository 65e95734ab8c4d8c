/*
 * Renders nothing without a source, and otherwise picks a component by the kind of reference: a
 * private photo first gets its address through usePrivateUrl, while any other source goes straight
 * into the image.
 */
import { type ComponentProps, type SyntheticEvent, useState } from 'react'
import { withClass } from '~/app/ui/with-class'
import { giftPhotos } from './gift-photos'
import { isGiftPhotoReference } from './photo-reference'
import { usePrivateUrl } from './use-private-url'

interface GiftPhotoImageProps extends Omit<ComponentProps<'img'>, 'src'> {
  /** A web address, or the reference of a private photo. */
  src: string | null | undefined
}

/** A gift's whole photo; the ground behind it is the caller's. Of a broken web address nothing is shown. */
export function GiftPhotoImage({ src, ...image }: GiftPhotoImageProps) {
  if (!src) return null
  const Photo = isGiftPhotoReference(src) ? PrivatePhoto : PublicPhoto
  // The key remounts the photo when its source changes, so a failure of the last one doesn't hide
  // the next.
  return (
    <Photo
      key={src}
      src={src}
      {...withClass('object-contain mix-blend-multiply forced-colors:mix-blend-normal', image)}
    />
  )
}

type PhotoProps = ComponentProps<'img'> & { src: string }

function PublicPhoto({ alt = '', onError, ...image }: PhotoProps) {
  const [failed, setFailed] = useState(false)
  if (failed) return null
  const fail = (event: SyntheticEvent<HTMLImageElement>) => {
    setFailed(true)
    onError?.(event)
  }
  // The caller's props come last and may override these defaults, but not onError, which was taken
  // out above.
  return <img alt={alt} referrerPolicy="no-referrer" decoding="async" onError={fail} {...image} />
}

function PrivatePhoto({ src, alt = '', onError, ...image }: PhotoProps) {
  const { url, isMissing, fail } = usePrivateUrl(src, giftPhotos)
  // The caller hears of an error only when fail() returns something falsy.
  if (url) return <img src={url} alt={alt} {...image} onError={(event) => fail() || onError?.(event)} />
  if (!isMissing) return <span aria-hidden className={image.className} />
  return (
    <span role="status" aria-label="Gift photo unavailable" className={image.className}>
      Photo unavailable
    </span>
  )
}
