/*
 * Draws one earlier gift with its photo, source, price and reaction, and a button to copy it. The
 * copying is left to the caller, who also says when the button is busy.
 */
import { Gift } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftLink } from '~/app/planning/gift-card/gift-link'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { GiftReactionSelect } from '~/app/planning/journey/gift-reaction-select'
import { Button } from '~/app/ui/button'
import { occasionLabel, type PreviousGift } from './previous-gifts'

interface PreviousGiftCardProps extends PreviousGift {
  quickAddLabel: string
  isAdding: boolean
  onQuickAdd: () => void
}

export function PreviousGiftCard({ gift, occasion, year, ...quickAdd }: PreviousGiftCardProps) {
  // What was paid goes before the listed price: 12 is shown for a gift listed at 20 and bought for
  // 12. A price of 0 is still shown, as only null hides it.
  const price = gift.actual_price ?? gift.price
  // Empty parts are dropped before joining, so a gift with only a shop gets no stray dot, and one
  // with neither gets no line at all.
  const source = [gift.brand, gift.retailer_name].filter(Boolean).join(' · ')
  return (
    <li className="previous-gift">
      <GiftPhoto image={gift.image_reference ?? gift.image}>
        <Gift />
      </GiftPhoto>
      <div>
        <p className="text-support text-muted-foreground">
          {occasionLabel(occasion)} {year}
        </p>
        <GiftLink item={gift} />
        {source && <p className="text-support text-muted-foreground">{source}</p>}
        {gift.notes && <p className="line-clamp-2 text-small">{gift.notes}</p>}
        <div>
          {price !== null && <p className="text-gift font-bold">{formatMoney(price)}</p>}
          <GiftReactionSelect inLine item={gift} />
        </div>
      </div>
      <Button
        variant="secondary"
        className="whitespace-normal"
        busy={quickAdd.isAdding && 'Adding…'}
        aria-label={quickAdd.isAdding ? undefined : `${quickAdd.quickAddLabel}: ${gift.name}`}
        onClick={quickAdd.onQuickAdd}
      >
        {quickAdd.quickAddLabel}
      </Button>
    </li>
  )
}
