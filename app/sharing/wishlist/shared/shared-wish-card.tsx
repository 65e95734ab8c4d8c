import { useState } from 'react'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import type { MyPeople } from '~/app/planning/people/use-my-people'
import { Badge } from '~/app/ui/badge'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { VisitShop } from '../../visit-shop'
import { isCopyToBuy, type SharedWishlistItem } from '../shared-wishlist'
import { WishFacts, wishMaker, wishPrice } from '../wish-facts'
import { SharedWishActions } from './shared-wish-actions'

interface SharedWishCardProps {
  ownerUserId: string
  item: SharedWishlistItem
  people: MyPeople
}

export function SharedWishCard({ ownerUserId, item, people }: SharedWishCardProps) {
  const [isOpen, setOpen] = useState(false)
  const isBought = (item.claimedByMe && !isCopyToBuy(item)) || item.claimedByOther
  return (
    <>
      <SquareGiftCard
        name={item.name}
        image={item.image}
        price={wishPrice(item.price)}
        bought={item.wrappedByMe ? 'wrapped' : isBought ? 'bought' : undefined}
        onOpen={() => setOpen(true)}
      />
      <Sheet open={isOpen} onOpenChange={setOpen}>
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
          <SharedWishActions ownerUserId={ownerUserId} item={item} people={people} />
        </SheetContent>
      </Sheet>
    </>
  )
}
