import { ExternalLink } from 'lucide-react'
import { useState } from 'react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import type { MyPeople } from '~/app/planning/people/use-my-people'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import type { SharedWishlistItem } from '../shared-wishlist'
import { WishFacts, wishMaker, wishPrice } from '../wish-facts'
import { SharedWishActions } from './shared-wish-actions'

interface SharedWishCardProps {
  ownerUserId: string
  item: SharedWishlistItem
  people: MyPeople
}

export function SharedWishCard({ ownerUserId, item, people }: SharedWishCardProps) {
  const [isOpen, setOpen] = useState(false)
  const isBought = item.claimedByMe || item.claimedByOther
  const shop = !item.claimedByOther && safeExternalUrl(item.productUrl)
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
          {shop && (
            <Button asChild variant="outline">
              <a href={shop} target="_blank" rel="noopener noreferrer">
                Visit shop
                <ExternalLink />
              </a>
            </Button>
          )}
          <SharedWishActions ownerUserId={ownerUserId} item={item} people={people} />
        </SheetContent>
      </Sheet>
    </>
  )
}
