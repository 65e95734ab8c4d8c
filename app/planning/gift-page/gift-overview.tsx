/*
 * Draws the top of a gift's page: pictures, name, price, status, a row of badges and the people it
 * is for. GiftOverview hands the gift to small components that each settle their own empty case,
 * and it looks up the recipients itself before passing them on. The pictures come from giftImages,
 * which has already removed empty and repeated sources. Nothing here changes the gift or keeps
 * state.
 */
import { Gift } from 'lucide-react'
import { formatMoney } from '~/app/core/money/format-currency'
import { Badge } from '~/app/ui/badge'
import { getExtraExpenseTypeLabel } from '../expenses/expense-types'
import { GiftPhoto } from '../gift-card/gift-photo'
import { GiftStatusPill } from '../gift-card/gift-status-pill'
import { GIFT_TYPE_OPTIONS } from '../gifts/gift-type'
import { hasPhoto } from '../gifts/portable-gift'
import { isGiftStashItem } from '../gifts/stash-gift'
import { visibleTags } from '../gifts/tags'
import { PersonAvatar } from '../people/avatar/person-avatar'
import { tellApart } from '../people/person'
import { formatPlanOf } from '../plans/plan-timing'
import type { UpcomingOccasion } from '../plans/upcoming-occasions'
import { effectiveItemPrice, effectiveItemTotal } from '../prices/effective-price'
import type { Item, Room } from '../records'
import { giftImages } from './gift-details'
import './gift-overview.css'

interface GiftOverviewProps {
  gift: Item
  occasion: UpcomingOccasion | null | undefined
  people: readonly Room[]
}

/** What a gift is, what it costs and who it is for. */
export function GiftOverview({ gift, occasion, people }: GiftOverviewProps) {
  // Recipients keep the order of room_ids. An id that matches nobody in people is skipped, so a
  // gift whose ids all fail to match shows no recipients.
  return (
    <section aria-label="Gift overview">
      <GiftImages gift={gift} />
      <p className="mt-4 text-support text-muted-foreground">Gift details</p>
      <div className="gift-title font-display">
        <h1>{gift.name}</h1>
        <Price gift={gift} />
      </div>
      <div className="mt-2 flex flex-wrap gap-1.5">
        <GiftStatusPill item={gift} />
        {factsOf(gift, occasion).map((fact) => (
          <Badge key={fact} variant="outline">
            {fact}
          </Badge>
        ))}
      </div>
      <Recipients people={gift.room_ids.flatMap((id) => people.find((person) => person.id === id) ?? [])} />
    </section>
  )
}

function GiftImages({ gift }: { gift: Item }) {
  const { name } = gift
  const images = giftImages(gift)
  // The first source falls back to null when there are none, and a second one decides between a
  // single photo and the scrolling row. Because repeats are gone, the same picture stored twice
  // still counts as one.
  const [image = null, another] = images
  // The text inside tells three cases apart: there is a source, a photo is saved but has no source
  // yet, or none is saved.
  if (!another) {
    return (
      <GiftPhoto image={image} alt={name} className="gift-page-photo">
        <span className="grid justify-items-center gap-2">
          <Gift />
          {image ? 'Photo unavailable' : hasPhoto(gift) ? 'Photo saved, not loaded yet' : 'No photo saved'}
        </span>
      </GiftPhoto>
    )
  }
  // The source can serve as the key because giftImages returns no source twice.
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for controls
    // biome-ignore lint/a11y/noNoninteractiveTabindex: the arrow keys scroll it
    <div role="group" aria-label={`${name} images`} tabIndex={0} className="gift-page-photos">
      {images.map((source, place) => (
        <GiftPhoto key={source} image={source} alt={`${name} image ${place + 1}`}>
          <Gift />
        </GiftPhoto>
      ))}
    </div>
  )
}

function Price({ gift }: { gift: Item }) {
  const [each, total] = [effectiveItemPrice(gift), effectiveItemTotal(gift)]
  // Compares with null, so a price of zero is still shown as an amount. The total leads, and the
  // price of one piece follows in brackets from a quantity of 2.
  if (each === null || total === null) return <p className="gift-no-price">Price not added</p>
  return (
    <p>
      {formatMoney(total)}
      {gift.quantity > 1 && (
        <small>
          ({gift.quantity} × {formatMoney(each)})
        </small>
      )}
    </p>
  )
}

/**
 * A gift that names an upcoming occasion gets its plan badge only once that occasion is at hand;
 * one without such an id gets it regardless. A gift type missing from the options shows its stored
 * value instead of a label. The closing flatMap drops false, null and empty facts, so each line
 * can be a plain condition.
 */
const factsOf = (gift: Item, occasion: GiftOverviewProps['occasion']) =>
  [
    (occasion || !gift.upcoming_occasion_id) && formatPlanOf(gift, occasion),
    GIFT_TYPE_OPTIONS.find(({ value }) => value === gift.gift_type)?.label ?? gift.gift_type,
    gift.price_ex_vat && 'Ex VAT',
    gift.is_stash && (isGiftStashItem(gift) ? 'Gift stash' : 'Gift Inbox'),
    gift.is_extra_expense && getExtraExpenseTypeLabel(gift.expense_type),
    ...visibleTags(gift.tags),
  ].flatMap((fact) => fact || [])

function Recipients({ people }: { people: Room[] }) {
  // Without this, an empty list would still print "For" with no name behind it.
  if (people.length === 0) return null
  return (
    <div className="gift-page-people">
      {people.map((person) => (
        <PersonAvatar key={person.id} room={person} size="small" />
      ))}
      <p>
        For {people.map((person) => tellApart(person)).join(' & ')}
        {people.length > 1 && ' (joint gift, cost split evenly)'}
      </p>
    </div>
  )
}
