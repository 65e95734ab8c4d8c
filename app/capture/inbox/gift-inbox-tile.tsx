import { Link } from '@tanstack/react-router'
import { Gift, Pencil, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftSheet } from '~/app/planning/forms/saving-sheet'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import { captureSourceFromTags, captureSourceLabel } from '~/app/planning/gifts/capture-source'
import type { Item } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { Disclosure } from '~/app/ui/page/disclosure'
import '~/app/planning/gift-card/item-actions-sheet.css'
import './gift-inbox-tile.css'

interface GiftInboxTileProps {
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
  const closeAnd = (act: (item: Item) => void) => (idea: Item) => {
    open(false)
    act(idea)
  }
  return (
    <li className="gift-inbox-tile">
      <SquareGiftCard
        name={item.name}
        image={photoOf(item)}
        price={priceOf(item) ?? 'Price not set'}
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
      <GiftSheet item={isOpen ? item : null} onOpenChange={open}>
        {(idea) => (
          <IdeaDetails
            item={idea}
            forWhom={forWhom}
            canSort={canSort}
            onSort={closeAnd(onSort)}
            onEdit={closeAnd(actions.onEdit)}
            onDelete={closeAnd(actions.onDelete)}
          />
        )}
      </GiftSheet>
    </li>
  )
}

function IdeaDetails({ item, forWhom, canSort, onSort, onEdit, onDelete }: GiftInboxTileProps) {
  const photo = photoOf(item)
  const source = captureSourceLabel(captureSourceFromTags(item.tags))
  const facts = [item.retailer_name, priceOf(item)].filter(Boolean).join(' · ')
  const giftPage = { to: '/gift/$itemId', params: { itemId: item.id } } as const
  return (
    <>
      <SheetHeader>
        <SheetTitle>{item.name}</SheetTitle>
        <SheetDescription>Review or sort your saved gift idea</SheetDescription>
      </SheetHeader>
      <div className="gift-inbox-facts">
        {photo && (
          <Link {...giftPage} aria-label={`Open ${item.name}`}>
            <GiftPhoto image={photo}>
              <Gift />
            </GiftPhoto>
          </Link>
        )}
        <Link {...giftPage} className="text-link font-bold">
          {item.name}
        </Link>
        {forWhom && <p>For {forWhom}</p>}
        {facts && <p>{facts}</p>}
        {source && <p className="text-support text-muted-foreground">Added from {source}</p>}
      </div>
      <Button
        size="lg"
        className="w-full"
        aria-label={`Sort ${item.name}: Sort this idea`}
        disabled={!canSort}
        onClick={() => onSort(item)}
      >
        Sort this idea
      </Button>
      <Disclosure summary="More options">
        <div className="gift-action-list">
          <button type="button" aria-label={`Edit ${item.name}`} onClick={() => onEdit(item)}>
            <Pencil />
            Edit
          </button>
          <ConfirmDestructiveAction
            trigger={
              <button type="button" className="text-destructive" aria-label={`Delete ${item.name}`}>
                <Trash2 />
                Delete
              </button>
            }
            title="Delete this saved idea?"
            description={`“${item.name}” will be permanently removed from Gift Inbox.`}
            confirmLabel="Delete idea"
            onConfirm={() => onDelete(item)}
          />
        </div>
      </Disclosure>
    </>
  )
}

const photoOf = ({ image_reference, image }: Item) => image_reference ?? image

const priceOf = ({ price }: Item) =>
  price !== null && Number.isFinite(Number(price)) ? formatMoney(price) : null
