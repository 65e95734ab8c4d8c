/*
 * Shows one shared wish in a sheet that comes from the bottom, with its maker, its facts and the
 * actions on it. A claim by somebody else adds the badge and takes away the shop link, but the
 * actions are rendered either way.
 */
import { Badge } from '~/app/ui/badge'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { VisitShop } from '../../visit-shop'
import { WishFacts, wishMaker } from '../wish-facts'
import { type SharedWish, SharedWishActions } from './shared-wish-actions'

/** All there is to know about somebody else's wish, and to do with it. */
export function SharedWishSheet({ open, onOpenChange, ...wish }: SharedWish & OpenState) {
  // The open state was split off in the parameters, so the spread below gives SharedWishActions
  // the wish and nothing of the sheet.
  const { item } = wish
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>{item.name}</SheetTitle>
          <SheetDescription>
            {wishMaker(item.brand, item.retailerName) || 'Shared wishlist item'}
          </SheetDescription>
        </SheetHeader>
        <WishFacts image={item.image} price={item.price} notes={item.notes} options={item.selectedOptions}>
          {item.claimedByOther && (
            <Badge variant="bought">
              <GiftGlyph stage="bought" />
              Bought
            </Badge>
          )}
        </WishFacts>
        {!item.claimedByOther && <VisitShop link={item.productUrl} />}
        <SharedWishActions {...wish} />
      </SheetContent>
    </Sheet>
  )
}
