/*
 * Draws one shared gift as a card and opens its details in a sheet. The price text is worked out
 * once here and handed to both, so they cannot differ.
 */
import { useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { SharedOccasionGift } from './shared-occasion'

const SharedOccasionGiftSheet = openedLater(
  async () => (await import('./shared-occasion-gift-sheet')).SharedOccasionGiftSheet,
)

export function SharedOccasionGiftCard({ gift }: { gift: SharedOccasionGift }) {
  const [isOpen, setOpen] = useState(false)
  // The price helper reads the paid price under another name, hence the renamed field. Only null
  // means that no price is known; a total of 0 is still formatted as money.
  const total = effectiveItemTotal({ ...gift, actual_price: gift.actualPrice })
  const price = total === null ? 'Price not added' : formatMoney(total)
  return (
    <>
      <SquareGiftCard name={gift.name} image={gift.image} price={price} onOpen={() => setOpen(true)} />
      <SharedOccasionGiftSheet open={isOpen} onOpenChange={setOpen} gift={gift} price={price} />
    </>
  )
}
