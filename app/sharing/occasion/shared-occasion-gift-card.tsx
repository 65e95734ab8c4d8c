import { Gift } from 'lucide-react'
import { useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { GiftStatusPill } from '~/app/planning/gift-card/gift-status-pill'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { VisitShop } from '../visit-shop'
import type { SharedOccasionGift } from './shared-occasion'
import '../gift-facts.css'

/** One gift, and what its viewers may know of it. */
export function SharedOccasionGiftCard({ gift }: { gift: SharedOccasionGift }) {
  const [isOpen, setOpen] = useState(false)
  const { name, image, status, recipientNames, retailerName } = gift
  const total = effectiveItemTotal({ ...gift, actual_price: gift.actualPrice })
  const price = total === null ? 'Price not added' : formatMoney(total)
  return (
    <>
      <SquareGiftCard name={name} image={image} price={price} onOpen={() => setOpen(true)} />
      <Sheet open={isOpen} onOpenChange={setOpen}>
        <SheetContent side="bottom">
          <SheetHeader>
            <SheetTitle>{name}</SheetTitle>
            <SheetDescription>{recipientNames.join(' & ') || 'Shared occasion gift'}</SheetDescription>
          </SheetHeader>
          <div className="gift-facts">
            <GiftPhoto image={image}>
              <Gift className="size-8" />
            </GiftPhoto>
            <div data-gift-price-status>
              <p className="font-display text-section">{price}</p>
              <GiftStatusPill item={{ status, gift_type: gift.giftType }} />
            </div>
            {retailerName && <p className="text-muted-foreground">{retailerName}</p>}
          </div>
          <VisitShop link={gift.retailerUrl} />
        </SheetContent>
      </Sheet>
    </>
  )
}
