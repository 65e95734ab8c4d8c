import { Link } from '@tanstack/react-router'
import { Gift, Pencil, Trash2 } from 'lucide-react'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { captureSourceFromTags, captureSourceLabel } from '~/app/planning/gifts/capture-source'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { Disclosure } from '~/app/ui/page/disclosure'
import type { GiftInboxTileProps } from './gift-inbox-tile'
import '~/app/planning/gift-card/item-actions-sheet.css'

interface IdeaDetailsProps extends GiftInboxTileProps {
  photo: string | null
  /** In words, if it has one. */
  price: string | null
}

/** More about an idea, and all that can be done with it. */
export const IdeaSheet = ({ open, onOpenChange, ...idea }: IdeaDetailsProps & OpenState) => (
  <SavingSheet open={open} onOpenChange={onOpenChange}>
    <IdeaDetails {...idea} />
  </SavingSheet>
)

function IdeaDetails({ item, photo, price, forWhom, canSort, onSort, onEdit, onDelete }: IdeaDetailsProps) {
  const source = captureSourceLabel(captureSourceFromTags(item.tags))
  const facts = [item.retailer_name, price].filter(Boolean).join(' · ')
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
