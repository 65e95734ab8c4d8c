import { Gift } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { displayWishlistOptions } from '~/app/planning/wishlist/wishlist-kind'
import '../gift-facts.css'

interface WishFactsProps {
  image: string | null
  price: number | null
  notes: string | null
  options: Record<string, string>
  /** How far it has come, beside the price. */
  children?: ReactNode
}

/** What a wishlist says about one wish, for its owner and for others. */
export function WishFacts({ image, price, notes, options, children }: WishFactsProps) {
  return (
    <div className="gift-facts">
      <GiftPhoto image={image}>
        <Gift className="size-8" />
      </GiftPhoto>
      <div>
        <p className="font-display text-section">{wishPrice(price)}</p>
        {children}
      </div>
      {notes && <p className="whitespace-pre-line">{notes}</p>}
      {displayWishlistOptions(options).map(([name, value]) => (
        <p key={name} className="text-muted-foreground">
          {name}: {value}
        </p>
      ))}
    </div>
  )
}

export const wishPrice = (price: number | null) => (price === null ? 'Price not set' : formatMoney(price))

/** Who makes it and who sells it, as far as it is known. */
export const wishMaker = (brand: string | null, shop: string | null) =>
  [brand, shop].filter(Boolean).join(' · ')
