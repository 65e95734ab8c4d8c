/*
 * Shows one gift of an occasion in a sheet: its price, status, recipients, claim and links,
 * followed by the actions on it. The parent decides which gift is shown and carries out each
 * action; nothing is saved here. GiftSheet hands the gift to draw to its children, and both the
 * facts and the actions work from that one.
 */
import { Link } from '@tanstack/react-router'
import { CalendarHeart, ExternalLink, Gift, Pencil, Trash2 } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { useGiftClaim } from '~/app/planning/claims/use-gift-claim'
import { GiftSheet } from '~/app/planning/forms/saving-sheet'
import { ClaimBanner } from '~/app/planning/gift-card/claim-banner'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { GiftStatusPill } from '~/app/planning/gift-card/gift-status-pill'
import { recipientNames } from '~/app/planning/people/recipient-names'
import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import type { Item, Room } from '~/app/planning/records'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import '~/app/planning/gift-card/item-actions-sheet.css'
import './occasion-gift-details.css'

interface OccasionGiftDetailsProps {
  /** The sheet is open as long as there is one. */
  gift: Item | null
  rooms: Room[]
  /**
   * Leaves out edit, move and delete. The facts stay, with the link to the gift's own page.
   */
  readOnly: boolean
  /**
   * Given to the sheet as its onOpenChange, so the parent must answer it by setting the gift to
   * null.
   */
  onClose: () => void
  onEdit: (gift: Item) => void
  onMove: (gift: Item) => void
  /**
   * Called from the confirmation, not from the Delete button itself.
   */
  onDelete: (gift: Item) => void
}

/** One gift of an occasion, and what can be done with it. */
export function OccasionGiftDetails({
  gift,
  onClose,
  readOnly,
  rooms,
  ...actions
}: OccasionGiftDetailsProps) {
  // The children read the gift they are handed and not the prop, which is null when nothing is
  // open.
  return (
    <GiftSheet item={gift} onOpenChange={onClose}>
      {(shown) => (
        <>
          <SheetHeader>
            <SheetTitle>{shown.name}</SheetTitle>
            <SheetDescription>Gift details and actions</SheetDescription>
          </SheetHeader>
          <Facts gift={shown} rooms={rooms} />
          {!readOnly && <Actions gift={shown} {...actions} />}
        </>
      )}
    </GiftSheet>
  )
}

/**
 * Missing values get words instead of a gap: an empty list of names reads 'Recipient unavailable'.
 * The shop's name and the product link are independent, so either can appear without the other.
 */
function Facts({ gift, rooms }: { gift: Item; rooms: Room[] }) {
  const claim = useGiftClaim(gift)
  // Only null means that there is no price. A total of 0 is still formatted as money, which a
  // plain truthiness test would turn into 'Price not added'.
  const total = effectiveItemTotal(gift)
  // The link takes its address from this result, not from retailer_url directly, and is left out
  // when the result is empty.
  const shop = safeExternalUrl(gift.retailer_url)
  return (
    <div className="occasion-gift-facts">
      <GiftPhoto image={gift.image_reference ?? gift.image}>
        <Gift />
      </GiftPhoto>
      <div>
        <p className="font-display text-section">{total === null ? 'Price not added' : formatMoney(total)}</p>
        <GiftStatusPill item={gift} />
      </div>
      <p className="font-bold">{recipientNames(gift, rooms) || 'Recipient unavailable'}</p>
      <ClaimBanner claim={claim} />
      {gift.retailer_name && <p className="text-muted-foreground">{gift.retailer_name}</p>}
      <Link to="/gift/$itemId" params={{ itemId: gift.id }} className="text-link">
        Hiding place, return and receipt
      </Link>
      {shop && (
        <a href={shop} target="_blank" rel="noopener noreferrer" className="text-link">
          View product <ExternalLink />
        </a>
      )}
    </div>
  )
}

type ActionsProps = Pick<OccasionGiftDetailsProps, 'onEdit' | 'onMove' | 'onDelete'> & { gift: Item }

/**
 * Each callback gets the gift that was on show, so the parent needn't look up which one was meant.
 */
function Actions({ gift, onEdit, onMove, onDelete }: ActionsProps) {
  return (
    <div className="gift-action-list">
      <button type="button" onClick={() => onEdit(gift)}>
        <Pencil />
        Edit
      </button>
      <button type="button" onClick={() => onMove(gift)}>
        <CalendarHeart />
        Move to another plan
      </button>
      <ConfirmDestructiveAction
        trigger={
          <button type="button" className="text-destructive">
            <Trash2 />
            Delete
          </button>
        }
        title="Delete this gift?"
        description={`“${gift.name}” will be permanently removed from this occasion.`}
        confirmLabel="Delete gift"
        onConfirm={() => onDelete(gift)}
      />
    </div>
  )
}
