/*
 * Lays a gift out as a line with its photo, facts, price and buttons. One claim, read at the top,
 * steers the banner, the buy button, the shop link and the actions button. Where the row stands
 * decides the progress toggles: in a room the delivery one sits among the buttons, elsewhere the
 * full set gets a line of its own below.
 */
import { Users } from 'lucide-react'
import { useId } from 'react'
import { useGiftClaim } from '../claims/use-gift-claim'
import { getExtraExpenseTypeLabel } from '../expenses/expense-types'
import { recipientNames } from '../people/recipient-names'
import { ActionsButton } from './actions-button'
import { BuyControl, RetailerLinkButton } from './buy-control'
import { ClaimBanner } from './claim-banner'
import type { GiftCardProps } from './gift-card'
import { GiftLink, GiftPhotoLink } from './gift-link'
import { GiftPrice } from './gift-price'
import { GiftStatusPill } from './gift-status-pill'
import { HidingPlace } from './hiding-place'
import { ProgressToggles } from './progress-toggle'
import './gift-fact.css'
import './gift-row.css'

/**
 * Without variant, which GiftCard has already used to choose between this row and the sized card.
 */
interface GiftRowProps extends Omit<GiftCardProps, 'variant'> {
  /** On a person's own page, where the row is one of the sizes to choose from. */
  inRoom?: boolean
}

/** A gift as a line of a list. */
export function GiftRow({ item, rooms = [], isPast, inRoom, ...page }: GiftRowProps) {
  // Read once for the whole row, so that the banner and the buttons can't show different states.
  const claim = useGiftClaim(item)
  // Joins the banner's button and the buy button to this row's heading, as their own labels don't
  // name the gift.
  const nameId = useId()
  // An empty string when names aren't asked for, which lets the shop take their place in the next
  // step.
  const recipients = page.showRecipients ? recipientNames(item, rooms) : ''
  // Names win over the shop. With showRecipients set but no names found, the shop's name still
  // appears, and with neither the line is left out. The people icon depends on recipients, so it
  // never stands beside a shop.
  const source = recipients || item.retailer_name
  return (
    <article className="gift-row">
      <GiftPhotoLink item={item}>No photo</GiftPhotoLink>
      <div>
        <GiftLink item={item} id={nameId} />
        {source && (
          <p className="gift-fact">
            {recipients && <Users />}
            <span>{source}</span>
          </p>
        )}
        {page.fact}
        <ClaimBanner claim={claim} nameId={nameId} />
        <HidingPlace item={item} isPast={isPast} />
        <div className="gift-row-price">
          <GiftPrice item={item} isExVat={item.price_ex_vat}>
            {item.is_extra_expense && <span>{getExtraExpenseTypeLabel(item.expense_type)}</span>}
          </GiftPrice>
          <div>
            <BuyControl
              item={item}
              claim={claim}
              nameId={nameId}
              form="short"
              onMarkBought={page.onMarkBought}
            />
            <RetailerLinkButton item={item} claim={claim} />
            {inRoom && <ProgressToggles onlyDelivery item={item} onToggle={page.onToggleProgress} />}
            <GiftStatusPill item={item} />
          </div>
        </div>
        {!inRoom && (
          <div className="gift-progress">
            <ProgressToggles item={item} onToggle={page.onToggleProgress} />
          </div>
        )}
      </div>
      <ActionsButton item={item} claim={claim} onActions={page.onActions} />
    </article>
  )
}
