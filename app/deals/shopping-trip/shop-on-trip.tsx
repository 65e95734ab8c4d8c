/*
 * Draws one shop of the trip: its name, how many gifts it holds and what they come to, and then
 * the gifts with their buying controls. The shop turns each line into ready text for label and
 * price, and the gift's row only lays it out.
 */
import { ShoppingBag, Store } from 'lucide-react'
import { memo, useId } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftLink, GiftPhotoLink } from '~/app/planning/gift-card/gift-link'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, Room } from '~/app/planning/records'
import { BuyButton, OwnClaim } from '../buying/buy-button'
import { forWhom } from '../buying/for-whom'
import type { TripLine, TripShop } from './group-shopping-trip'
import './shop-on-trip.css'

interface ShopOnTripProps {
  shop: TripShop
  /** How many of its gifts. */
  shown: number
  people: readonly Room[]
  plan: PlanningMode
}

/**
 * shown is what remains of the whole page's count and may be more than this shop holds, in which
 * case slice takes all its lines. The count and total in the header cover the entire shop, even
 * while some of its gifts aren't drawn yet.
 */
export function ShopOnTrip({ shop, shown, people, plan }: ShopOnTripProps) {
  const titleId = useId()
  return (
    <section aria-labelledby={titleId} className="trip-shop">
      <header>
        <Store />
        <h3 id={titleId} className="font-display text-tile">
          {shop.retailer}
        </h3>
        <p>{formatShopCount(shop)}</p>
      </header>
      <ul>
        {shop.lines.slice(0, shown).map((line) => (
          <li key={line.item.id}>
            <GiftOnTrip
              gift={line.item}
              label={forWhom(line.item, people, plan)}
              price={formatLinePrice(line)}
            />
          </li>
        ))}
      </ul>
    </section>
  )
}

interface GiftOnTripProps {
  gift: Item
  /** Who it is for. */
  label: string
  price: string
}

/**
 * Label and price come in as strings, which memo can compare by value. When only the number of
 * shown gifts grows, the rows already there keep their props and aren't drawn again.
 */
const GiftOnTrip = memo(function GiftOnTrip({ gift, label, price }: GiftOnTripProps) {
  // The id sits on the gift's link, names the article and is handed to the buy button.
  const nameId = useId()
  return (
    <article className="trip-gift" aria-labelledby={nameId}>
      <span className="tick-box" />
      <GiftPhotoLink item={gift}>
        <ShoppingBag />
      </GiftPhotoLink>
      <div>
        <GiftLink item={gift} id={nameId} />
        <p className="text-support text-muted-foreground">
          {label}
          {gift.gift_type && ` · ${gift.gift_type.replaceAll('_', ' ')}`}
        </p>
        <p className="trip-price">
          {price}
          <OwnClaim gift={gift} />
        </p>
      </div>
      <BuyButton
        gift={gift}
        nameId={nameId}
        reserve="I’m buying this"
        reserved={`${gift.name} is protected from a duplicate household purchase.`}
      />
    </article>
  )
})

/**
 * A total that leaves out some prices is marked "known". If no price is known, it says so and
 * doesn't show a total of 0.
 */
function formatShopCount({ lines, knownTotal, unknownPriceCount }: TripShop) {
  if (unknownPriceCount === lines.length) return `${lines.length} · prices not added`
  return `${lines.length} · ${formatMoney(knownTotal)}${unknownPriceCount > 0 ? ' known' : ''}`
}

/**
 * Three at 4.5 give the quantity, 4.5 each and 13.5 in total. A single gift shows just its price.
 */
function formatLinePrice({ quantity, unitPrice, lineTotal }: TripLine) {
  const several = quantity > 1 ? `Qty ${quantity} · ` : ''
  if (unitPrice === null) return `${several}Price not added`
  if (!several) return formatMoney(unitPrice)
  return `${several}${formatMoney(unitPrice)} each · ${formatMoney(lineTotal)} total`
}
