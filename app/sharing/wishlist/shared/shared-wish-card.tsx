/*
 * Shows one wish from somebody else's list as a square card and keeps in its own state whether the
 * sheet with the details is open. The card opens that sheet, whose code comes from a dynamic
 * import, and hands it the whole wish.
 */
import { useState } from 'react'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { isCopyToBuy } from '../shared-wishlist'
import { wishPrice } from '../wish-facts'
import type { SharedWish } from './shared-wish-actions'

const SharedWishSheet = openedLater(async () => (await import('./shared-wish-sheet')).SharedWishSheet)

export function SharedWishCard(wish: SharedWish) {
  const { item } = wish
  const [isOpen, setOpen] = useState(false)
  // A claim of one's own doesn't count while the item is still a copy to buy; somebody else's
  // claim does regardless.
  const isBought = (item.claimedByMe && !isCopyToBuy(item)) || item.claimedByOther
  return (
    <>
      <SquareGiftCard
        name={item.name}
        image={item.image}
        price={wishPrice(item.price)}
        note={item.claimedByMe && item.copyName ? `Yours: ${item.copyName}` : null}
        bought={item.wrappedByMe ? 'wrapped' : isBought ? 'bought' : undefined}
        onOpen={() => setOpen(true)}
      />
      <SharedWishSheet open={isOpen} onOpenChange={setOpen} {...wish} />
    </>
  )
}
