import { ShoppingBag } from 'lucide-react'
import { useId } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { countOf } from '~/app/core/text/count-of'
import { GiftLink, GiftPhotoLink } from '~/app/planning/gift-card/gift-link'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { Section } from '~/app/ui/page/section'
import { BuyButton } from '../buying/buy-button'
import { forWhom } from '../buying/for-whom'
import type { Buying } from '../buying/use-buying'
import { cheapestFirst, type PricedGift } from './cheapest-first'
import { useAffordableGiftPrices } from './use-affordable-gift-prices'
import '~/app/planning/gift-card/gift-row.css'
import './to-buy-list.css'

interface ToBuyListProps {
  buying: Buying
  people: readonly Room[]
  plan: PlanningMode
}

/** What is left to buy, the cheapest first. */
export function ToBuyList({ buying, people, plan }: ToBuyListProps) {
  const { data: checkedPrices } = useAffordableGiftPrices(buying.toBuy)
  const priced = cheapestFirst(buying.gifts, checkedPrices)
  const known = priced.filter(({ cost }) => cost !== null).length
  const unknown = priced.length - known
  return (
    <Section title={`${countOf(priced.length, 'gift')} to buy`}>
      <p className="-mt-heading mb-heading text-small text-muted-foreground">
        {countOf(known, 'with a known price', 'with known prices')}
        {unknown > 0 && ` · ${unknown} without a saved price`}
      </p>
      <ul>
        {priced.map((entry) => (
          <li key={entry.gift.id}>
            <GiftToBuy entry={entry} label={forWhom(entry.gift, people, plan)} buying={buying} />
          </li>
        ))}
      </ul>
    </Section>
  )
}

interface GiftToBuyProps {
  entry: PricedGift
  /** Who it is for. */
  label: string
  buying: Buying
}

function GiftToBuy({ entry: { gift, cost, isChecked }, label, buying }: GiftToBuyProps) {
  const nameId = useId()
  return (
    <article className="gift-row gift-to-buy" aria-labelledby={nameId}>
      <GiftPhotoLink item={gift}>
        <ShoppingBag />
      </GiftPhotoLink>
      <div>
        <GiftLink item={gift} id={nameId} />
        <p>{label}</p>
        <div>
          <p>
            <strong>{cost === null ? 'Price not saved' : formatMoney(cost)}</strong>
            {cost !== null && (isChecked ? 'Latest checked price' : 'Saved planned price')}
          </p>
          <BuyButton gift={gift} buying={buying} nameId={nameId} reserve="I'm buying this" />
        </div>
      </div>
    </article>
  )
}
