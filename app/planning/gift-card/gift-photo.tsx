import { type ComponentProps, useState } from 'react'
import { withClass } from '~/app/ui/with-class'
import { GiftPhotoImage } from '../photos/gift-photo-image'
import './gift-photo.css'

interface GiftPhotoProps extends ComponentProps<'span'> {
  /** A web address, or the reference of a private photo. */
  image: string | null
  /** What it shows, unless the gift's name stands beside it. */
  alt?: string
  /** The photo doesn't load. */
  onBroken?: () => void
}

/** A gift's photo on its ground. What is inside stands there while there is none, or none that loads. */
export function GiftPhoto({ image, alt, onBroken, children, ...ground }: GiftPhotoProps) {
  const [broken, setBroken] = useState<string | null>(null)
  const drop = () => {
    setBroken(image)
    onBroken?.()
  }
  const isShown = image && image !== broken
  return (
    <span {...withClass('gift-photo', ground)} data-empty={isShown ? undefined : ''}>
      {isShown ? <GiftPhotoImage src={image} alt={alt} loading="lazy" onError={drop} /> : children}
    </span>
  )
}
