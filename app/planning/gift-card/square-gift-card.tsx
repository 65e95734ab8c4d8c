import { Gift } from 'lucide-react'
import { GiftPhoto } from './gift-photo'
import './square-gift-card.css'

interface SquareGiftCardProps {
  name: string
  image: string | null
  /** As it is shown. */
  price: string
  onOpen: () => void
}

/** A photo with the name and the price on it, all of it one button. */
export function SquareGiftCard({ name, image, price, onOpen }: SquareGiftCardProps) {
  return (
    <button
      type="button"
      className="square-gift"
      aria-label={`View details for ${name}, ${price}`}
      onClick={onOpen}
    >
      <span>
        <span className="line-clamp-2">{name}</span>
      </span>
      <GiftPhoto image={image}>
        <Gift />
      </GiftPhoto>{' '}
      <span>{price}</span>
    </button>
  )
}
