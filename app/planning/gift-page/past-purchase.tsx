import { Button } from '~/app/ui/button'
import { OpenedBy } from '~/app/ui/overlays/opened-by'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { Item } from '../records'
import type { GiftSaving } from '../saving/use-gift-saving'

const PastPurchaseSheet = openedLater(async () => (await import('./past-purchase-sheet')).PastPurchaseSheet)

export interface PastPurchaseProps {
  gift: Item
  gifts: GiftSaving
}

/** What still matters about buying a gift once its day is over: what it cost, and until when it can go back. */
export const PastPurchase = (purchase: PastPurchaseProps) => (
  <section aria-label="Price and return date">
    <OpenedBy
      trigger={
        <Button variant="outline" className="w-full">
          {purchase.gift.return_by ? 'Change price or return date' : 'Return this gift or correct its price'}
        </Button>
      }
    >
      {(state) => <PastPurchaseSheet {...state} {...purchase} />}
    </OpenedBy>
  </section>
)
