/*
 * Gives a page a function that opens a bottom sheet, and the sheet itself to render, for a wish
 * that is already bought. Opening shows the sheet at once and then searches, so the reader sees
 * the explanation while skeletons stand in for the products. What was found stays in the hook's
 * state, and opening again shows it without another search.
 */
import { Gift } from 'lucide-react'
import { useState } from 'react'
import { formatCurrency } from '~/app/core/money/format-currency'
import type { RecommendationProduct } from '~/app/discovery/products/recommendation-product'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
} from '~/app/ui/overlays/sheet'
import { Skeleton } from '~/app/ui/skeleton'
import { useOnce } from '~/app/ui/use-once'
import type { SharedWishlistItem } from '../shared-wishlist'
import { findAlternativeGifts } from './find-alternative-gifts'
import './alternatives.css'

/** Other ideas for a wish that somebody else has bought, without a word about who. */
export function useAlternatives(item: SharedWishlistItem) {
  // Kept apart from the products, so closing the sheet doesn't discard them.
  const [isOpen, setOpen] = useState(false)
  const [isSearching, once] = useOnce()
  const [found, setFound] = useState<RecommendationProduct[]>([])

  async function open() {
    setOpen(true)
    // An empty result isn't remembered as an answer: after a failure or a search without products,
    // the next opening tries again.
    if (found.length > 0) return
    // A failure ends as an empty list, just like a search that finds nothing, so both lead to the
    // same message. The search already absorbs a failing budget; this also covers the case that
    // its code can't be loaded.
    await once(async () => setFound(await findAlternativeGifts(item).catch(() => [])))
  }

  return {
    // Drops the promise, so that it can serve as a plain click handler. The caller has to render
    // "shown" as well, or opening has no visible effect.
    open: () => void open(),
    shown: (
      <Sheet open={isOpen} onOpenChange={setOpen}>
        <SheetContent side="bottom">
          <SheetHeader>
            <SheetTitle>Ssshhhh 🤫</SheetTitle>
            <SheetDescription>
              This item has been bought by someone the list was shared with. Please choose another so the
              surprise stays a surprise.
            </SheetDescription>
          </SheetHeader>
          <p className="alternatives-note">
            <Gift />
            We won't say who bought it, and the wishlist owner will never see this warning or any purchase
            information.
          </p>
          <section className="grid gap-2.5">
            <h3 className="font-bold">Other ideas across different budgets</h3>
            <Alternatives found={found} isSearching={isSearching} />
          </section>
          <SheetFooter>
            <Button variant="outline" size="lg" onClick={() => setOpen(false)}>
              Back to wishlist
            </Button>
          </SheetFooter>
        </SheetContent>
      </Sheet>
    ),
  }
}

function Alternatives({ found, isSearching }: { found: RecommendationProduct[]; isSearching: boolean }) {
  // Asked before the empty check, because the list is still empty during the first search and
  // would otherwise be reported as having no alternatives.
  if (isSearching) {
    return (
      <div role="status" aria-label="Loading alternatives" className="alternatives">
        {[1, 2, 3, 4, 5, 6].map((place) => (
          <Skeleton key={place} className="aspect-square rounded-2xl" />
        ))}
      </div>
    )
  }
  if (found.length === 0) {
    return <p role="status">No verified alternatives are available right now. Nothing has been guessed.</p>
  }
  // The key falls back from destinationUrl to url, the same choice by which the search removes
  // duplicates. A price of 0 is left out rather than shown as free.
  return (
    <ul className="alternatives">
      {found.map(({ destinationUrl, url, image, title, brand, retailer, price, isAffiliate }) => (
        <li key={destinationUrl || url}>
          <a href={url} target="_blank" rel="sponsored noopener noreferrer">
            <GiftPhoto image={image || null}>
              <Gift aria-hidden />
            </GiftPhoto>
            <strong className="line-clamp-2">{title}</strong>
            <div>
              {isAffiliate && <Badge variant="outline">Ad</Badge>} {brand || retailer}
            </div>
            {price > 0 && <strong>{formatCurrency(price)}</strong>}
          </a>
        </li>
      ))}
    </ul>
  )
}
