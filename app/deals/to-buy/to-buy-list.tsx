/*
 * Lists the gifts left to buy with their costs, and offers to buy each. Prices are asked for once
 * for the whole list, merged with the saved ones by the sorting, and handed down to the rows as
 * plain values. Rows are drawn in growing numbers, while an empty last item keeps the height of
 * those still to come.
 */
import { ShoppingBag } from 'lucide-react'
import { memo, useDeferredValue, useId } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { countOf } from '~/app/core/text/count-of'
import { GiftLink, GiftPhotoLink } from '~/app/planning/gift-card/gift-link'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, Room } from '~/app/planning/records'
import { Section } from '~/app/ui/page/section'
import { useGrowingCount } from '~/app/ui/page/use-growing-count'
import { BuyButton } from '../buying/buy-button'
import { forWhom } from '../buying/for-whom'
import { cheapestFirst } from './cheapest-first'
import { useAffordableGiftPrices } from './use-affordable-gift-prices'
import '~/app/planning/gift-card/gift-row.css'
import './to-buy-list.css'

interface ToBuyListProps {
  gifts: readonly Item[]
  /** With those that others buy: one more or less of them needs no other prices. */
  toBuy: readonly Item[]
  people: readonly Room[]
  plan: PlanningMode
}

/** What is left to buy, the cheapest first. */
export const ToBuyList = memo(function ToBuyList({ gifts, toBuy, people, plan }: ToBuyListProps) {
  // Asked with the wider list, because the ids form the query's key: a gift that others take or
  // give back leaves it as it was.
  const { data: checkedPrices } = useAffordableGiftPrices(toBuy)
  // Until checked prices arrive this is undefined, and the saved prices alone set the order.
  // Deferring lets more urgent drawing go before a new sort.
  const priced = cheapestFirst(gifts, useDeferredValue(checkedPrices))
  const known = priced.filter(({ cost }) => cost !== null).length
  const unknown = priced.length - known
  // Each gift not yet drawn counts for 116px in the spacer: with 30 of 50 shown, 20 × 116 keeps
  // 2320px open.
  const shown = useGrowingCount(priced.length)
  return (
    <Section title={`${countOf(priced.length, 'gift')} to buy`}>
      <p className="-mt-heading mb-heading text-small text-muted-foreground">
        {countOf(known, 'with a known price', 'with known prices')}
        {unknown > 0 && ` · ${unknown} without a saved price`}
      </p>
      <ul className="gifts-to-buy">
        {priced.slice(0, shown).map(({ gift, cost, checkedPrice }) => (
          <li key={gift.id}>
            <GiftToBuy
              gift={gift}
              label={forWhom(gift, people, plan)}
              cost={cost}
              checkedPrice={checkedPrice}
            />
          </li>
        ))}
        {/* Whoever comes back finds the place where they were. */}
        <li aria-hidden style={{ height: `${(priced.length - shown) * 116}px` }} />
      </ul>
    </Section>
  )
})

interface GiftToBuyProps {
  gift: Item
  /** Who it is for. */
  label: string
  /**
   * For all pieces together; null without any known price.
   */
  cost: number | null
  /**
   * For a single piece; when empty, the row calls its cost a saved one.
   */
  checkedPrice: number | null | undefined
}

/**
 * Sorting wraps the gifts in new objects each time, but a row receives the gift itself and plain
 * values, so unchanged rows are skipped.
 */
const GiftToBuy = memo(function GiftToBuy({ gift, label, cost, checkedPrice }: GiftToBuyProps) {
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
            {cost !== null && (checkedPrice ? 'Latest checked price' : 'Saved planned price')}
          </p>
          <BuyButton
            gift={gift}
            nameId={nameId}
            price={checkedPrice}
            reserve="I'm buying this"
            reserved="It is now protected from a duplicate household purchase."
          />
        </div>
      </div>
    </article>
  )
})
