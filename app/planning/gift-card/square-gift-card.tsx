import { Gift } from 'lucide-react'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { GiftPhoto } from './gift-photo'
import './square-gift-card.css'

interface SquareGiftCardProps {
  name: string
  image: string | null
  /** As it is shown. */
  price: string
  /** That nobody has to buy it any more: then its photo steps back. */
  bought?: 'bought' | 'wrapped'
  /** What to know of it before anything is done. */
  note?: string | null
  onOpen: () => void
}

/** A photo with the name and the price on it, all of it one button. */
export function SquareGiftCard({ name, image, price, bought, note, onOpen }: SquareGiftCardProps) {
  return (
    <button
      type="button"
      data-square-gift-card
      className="square-gift"
      data-taken={bought}
      aria-label={`View details for ${[name, price, bought && 'bought', note].filter(Boolean).join(', ')}`}
      onClick={onOpen}
    >
      <span>
        <span className="line-clamp-2">{name}</span>
      </span>
      <GiftPhoto image={image}>
        <Gift />
      </GiftPhoto>{' '}
      <span className="square-gift-foot">
        <span>{price}</span>
        {note && <span className="square-gift-note">{note}</span>}
        {bought && (
          <span className="square-gift-bought">
            <GiftGlyph stage={bought} />
            Bought
          </span>
        )}
      </span>
    </button>
  )
}
