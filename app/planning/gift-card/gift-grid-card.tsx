/*
 * Lays a gift out as a card: photo, name, shop, claim, whereabouts, next steps and price. The
 * claim is read once and handed to the actions button, the banner, the buy button and the shop
 * link, so they all act on the same state. Whereabouts adds a part for bought gifts, and the price
 * loses its Ex VAT mark at that same point.
 */
import { Check, Package, ShoppingBag } from 'lucide-react'
import { useId } from 'react'
import { Badge } from '~/app/ui/badge'
import { useGiftClaim } from '../claims/use-gift-claim'
import { formatBoughtByLabel, isHandmadeItem } from '../gifts/gift-type'
import type { Item } from '../records'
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
import './gift-grid-card.css'

/** A gift as a card under its photo. The narrower it is, the less it says. */
export function GiftGridCard({ item, ...page }: GiftCardProps) {
  // ActionsButton, ClaimBanner, BuyControl and RetailerLinkButton get this one claim. Were each to
  // read its own, a button could disagree with the banner beside it.
  const claim = useGiftClaim(item)
  // Goes on the heading in GiftLink, and the banner and the buy button refer to it, so it must
  // differ from card to card.
  const nameId = useId()
  return (
    <article className="gift-grid-card">
      <GiftPhotoLink item={item}>
        <ShoppingBag />
      </GiftPhotoLink>
      <ActionsButton item={item} claim={claim} onActions={page.onActions} />
      <GiftLink item={item} id={nameId} />
      {item.retailer_name && (
        <p className="gift-fact">
          <span>{item.retailer_name}</span>
        </p>
      )}
      <ClaimBanner claim={claim} nameId={nameId} />
      <Whereabouts item={item} />
      <div className="gift-steps">
        <ProgressToggles item={item} onToggle={page.onToggleProgress} />
        <BuyControl item={item} claim={claim} nameId={nameId} form="mark" onMarkBought={page.onMarkBought} />
        <RetailerLinkButton item={item} claim={claim} />
      </div>
      <div className="gift-row-price">
        <GiftPrice item={item} isExVat={item.price_ex_vat && item.status !== 'bought'} />
        <GiftStatusPill item={item} />
      </div>
    </article>
  )
}

/** Where a bought gift is. */
function Whereabouts({ item }: { item: Item }) {
  // An idea or a gift still to get has no place to show yet.
  if (item.status !== 'bought') return null
  // When somebody else bought it, that is all that is said: the hiding place and the marks below
  // are left out.
  if (item.purchased_by_other) {
    // With the name Ann the line ends in “someone else · Ann”, without a name in “someone else”.
    const buyer = item.purchased_by_other_name ? ` · ${item.purchased_by_other_name}` : ''
    return (
      <p className="gift-fact">
        <span>
          🎁 {formatBoughtByLabel(item.gift_type)} someone else{buyer}
        </span>
      </p>
    )
  }
  // The ordered mark is left out for a handmade gift, even if its flag is set.
  return (
    <>
      <HidingPlace item={item} />
      <div className="gift-marks">
        {item.ordered && !isHandmadeItem(item) && (
          <Badge variant="outline">
            <Package />
            Ordered
          </Badge>
        )}
        {item.wrapped && (
          <Badge variant="outline">
            <Check />
            Wrapped
          </Badge>
        )}
      </div>
    </>
  )
}
