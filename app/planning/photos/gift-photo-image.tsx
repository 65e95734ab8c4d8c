import { type ComponentProps, type SyntheticEvent, useEffect, useState } from 'react'
import { withClass } from '~/app/ui/with-class'
import { createGiftPhotoSignedUrl, invalidateGiftPhotoSignedUrl } from './gift-photos'
import { isGiftPhotoReference } from './photo-reference'

interface GiftPhotoImageProps extends Omit<ComponentProps<'img'>, 'src'> {
  /** A web address, or the reference of a private photo. */
  src: string | null | undefined
}

/** A gift's whole photo; the ground behind it is the caller's. Of a broken web address nothing is shown. */
export function GiftPhotoImage({ src, ...image }: GiftPhotoImageProps) {
  if (!src) return null
  const Photo = isGiftPhotoReference(src) ? PrivatePhoto : PublicPhoto
  return <Photo key={src} src={src} {...withClass('object-contain mix-blend-multiply', image)} />
}

type PhotoProps = ComponentProps<'img'> & { src: string }

function PublicPhoto({ alt = '', onError, ...image }: PhotoProps) {
  const [failed, setFailed] = useState(false)
  if (failed) return null
  const fail = (event: SyntheticEvent<HTMLImageElement>) => {
    setFailed(true)
    onError?.(event)
  }
  return <img alt={alt} onError={fail} {...image} />
}

/** Its address soon expires, so a first failure only means asking for a new one. */
function PrivatePhoto({ src, alt = '', onError, ...image }: PhotoProps) {
  const [url, setUrl] = useState<string | null>(null)
  const [failures, setFailures] = useState(0)

  useEffect(() => {
    if (failures > 1) return
    let isWanted = true
    createGiftPhotoSignedUrl(src).then((found) => {
      if (!isWanted) return
      setUrl(found)
      if (!found) setFailures(failures + 1)
    })
    return () => {
      isWanted = false
    }
  }, [src, failures])

  const fail = (event: SyntheticEvent<HTMLImageElement>) => {
    invalidateGiftPhotoSignedUrl(src)
    setUrl(null)
    setFailures(failures + 1)
    if (failures) onError?.(event)
  }
  if (failures > 1) {
    return (
      <span role="status" aria-label="Gift photo unavailable" className={image.className}>
        Photo unavailable
      </span>
    )
  }
  if (!url) return <span aria-hidden className={image.className} />
  return <img src={url} alt={alt} onError={fail} {...image} />
}
