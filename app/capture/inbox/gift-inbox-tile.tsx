/*
 * Draws one idea as a card with its buttons, and a sheet with the details that opens from the card
 * or from "View details". The tile keeps nothing but whether that sheet is open; sorting, editing
 * and deleting are handed to the parent through callbacks.
 */
import { useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import type { Item } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'
import './gift-inbox-tile.css'

const IdeaSheet = openedLater(async () => (await import('./idea-sheet')).IdeaSheet)

export interface GiftInboxTileProps {
  item: Item
  /** The people it was meant for once, if any. */
  forWhom: string
  /** There is somebody it could be for. */
  canSort: boolean
  onSort: (item: Item) => void
  onEdit: (item: Item) => void
  onDelete: (item: Item) => void
}

/** An idea that waits for its person, with a sheet that says more about it. */
export function GiftInboxTile({ item, forWhom, canSort, onSort, ...actions }: GiftInboxTileProps) {
  const [isOpen, open] = useState(false)
  const photo = item.image_reference ?? item.image
  const price = priceOf(item)
  // Closes the details before the parent acts, so that they don't stay open beside the sheet it
  // may open next. The tile's own sort button calls `onSort` directly, as it has nothing to close.
  const closeAnd = (act: (item: Item) => void) => (idea: Item) => {
    open(false)
    act(idea)
  }
  return (
    <li className="gift-inbox-tile">
      <SquareGiftCard
        name={item.name}
        image={photo}
        price={price ?? 'Price not set'}
        onOpen={() => open(true)}
      />
      {forWhom && <p className="line-clamp-2 text-support text-muted-foreground">For {forWhom}</p>}
      <Button
        variant="secondary"
        aria-label={`Sort ${item.name}: Sort idea`}
        disabled={!canSort}
        onClick={() => onSort(item)}
      >
        Sort idea
      </Button>
      <Button variant="ghost" aria-label={`Review ${item.name}: View details`} onClick={() => open(true)}>
        View details
      </Button>
      <IdeaSheet
        open={isOpen}
        onOpenChange={open}
        item={item}
        photo={photo}
        price={price}
        forWhom={forWhom}
        canSort={canSort}
        onSort={closeAnd(onSort)}
        onEdit={closeAnd(actions.onEdit)}
        onDelete={closeAnd(actions.onDelete)}
      />
    </li>
  )
}

/**
 * Null is ruled out first because `Number(null)` is 0 and would pass as a price. A real 0 is still
 * formatted, while "abc" becomes NaN and gives null, which the card words as "Price not set".
 */
const priceOf = ({ price }: Item) =>
  price !== null && Number.isFinite(Number(price)) ? formatMoney(price) : null
