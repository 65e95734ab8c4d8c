import { ShoppingBag, Store } from 'lucide-react'
import { useId } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { GiftLink, GiftPhotoLink } from '~/app/planning/gift-card/gift-link'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { BuyButton } from '../buying/buy-button'
import { forWhom } from '../buying/for-whom'
import type { Buying } from '../buying/use-buying'
import type { TripLine, TripShop } from './group-shopping-trip'
import './shop-on-trip.css'

interface ShopOnTripProps {
  shop: TripShop
  buying: Buying
  people: readonly Room[]
  plan: PlanningMode
}

export function ShopOnTrip({ shop, buying, people, plan }: ShopOnTripProps) {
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
        {shop.lines.map((line) => (
          <li key={line.item.id}>
            <GiftOnTrip line={line} label={forWhom(line.item, people, plan)} buying={buying} />
          </li>
        ))}
      </ul>
    </section>
  )
}

interface GiftOnTripProps {
  line: TripLine
  /** Who it is for. */
  label: string
  buying: Buying
}

function GiftOnTrip({ line, label, buying }: GiftOnTripProps) {
  const nameId = useId()
  const { item } = line
  return (
    <article className="trip-gift" aria-labelledby={nameId}>
      <span className="tick-box" />
      <GiftPhotoLink item={item}>
        <ShoppingBag />
      </GiftPhotoLink>
      <div>
        <GiftLink item={item} id={nameId} />
        <p className="text-support text-muted-foreground">
          {label}
          {item.gift_type && ` · ${item.gift_type.replaceAll('_', ' ')}`}
        </p>
        <p className="trip-price">
          {formatLinePrice(line)}
          {buying.claims.stateOf(item) === 'mine' && <span>You’re buying this</span>}
        </p>
      </div>
      <BuyButton gift={item} buying={buying} nameId={nameId} reserve="I’m buying this" />
    </article>
  )
}

function formatShopCount({ lines, knownTotal, unknownPriceCount }: TripShop) {
  if (unknownPriceCount === lines.length) return `${lines.length} · prices not added`
  return `${lines.length} · ${formatMoney(knownTotal)}${unknownPriceCount > 0 ? ' known' : ''}`
}

function formatLinePrice({ quantity, unitPrice, lineTotal }: TripLine) {
  const several = quantity > 1 ? `Qty ${quantity} · ` : ''
  if (unitPrice === null) return `${several}Price not added`
  if (!several) return formatMoney(unitPrice)
  return `${several}${formatMoney(unitPrice)} each · ${formatMoney(lineTotal)} total`
}
