import { type ReactNode, useState } from 'react'
import { withClass } from '~/app/ui/with-class'
import { GiftPhotoImage } from '../photos/gift-photo-image'

interface GiftPhotoProps {
  /** A web address, or the reference of a private photo. */
  image: string | null
  /** Stands there while there is no photo, or none that loads. */
  children: ReactNode
  className?: string
}

/** A gift's photo on its ground. */
export function GiftPhoto({ image, children, ...ground }: GiftPhotoProps) {
  const [broken, setBroken] = useState<string | null>(null)
  return (
    <span {...withClass('gift-photo', ground)}>
      {image && image !== broken ? (
        <GiftPhotoImage src={image} loading="lazy" onError={() => setBroken(image)} />
      ) : (
        children
      )}
    </span>
  )
}
