/*
 * Shows the details of one shared gift in a sheet from the bottom: recipients, photo, price,
 * status and shop. It fetches nothing and works out no price; gift, price text and open state all
 * come from the card.
 */
import { Gift } from 'lucide-react'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { GiftStatusPill } from '~/app/planning/gift-card/gift-status-pill'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { VisitShop } from '../visit-shop'
import type { SharedOccasionGift } from './shared-occasion'
import '../gift-facts.css'

/**
 * The price arrives as finished text, which may also be the words for a missing price.
 */
interface SharedOccasionGiftSheetProps extends OpenState {
  gift: SharedOccasionGift
  price: string
}

/** What a viewer may know of one gift. */
export function SharedOccasionGiftSheet({ gift, price, ...state }: SharedOccasionGiftSheetProps) {
  // Two recipients "Ana" and "Ben" read as "Ana & Ben". With no recipients the joined text is
  // empty, so the general description takes its place; a missing shop name leaves its line out.
  const { name, image, status, recipientNames, retailerName } = gift
  return (
    <Sheet {...state}>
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
  )
}
