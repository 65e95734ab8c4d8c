/*
 * Shows where a gift stands and offers what can be done next. GiftStatus picks one of three views:
 * bought by somebody else, still to buy, or bought with its progress. Changes to progress and
 * wrapping go through gifts.change with functions that build the patch from the gift they are
 * given, while buying is left to onMarkBought. BoughtElsewhere asks the backend for a buyer
 * outside the household and adds a notice above the steps.
 */
import { useQuery } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { Button } from '~/app/ui/button'
import { Section } from '~/app/ui/page/section'
import { useGiftClaim } from '../claims/use-gift-claim'
import { ClaimBanner } from '../gift-card/claim-banner'
import { formatGiftDate } from '../gifts/gift-date'
import { formatBoughtByLabel, formatMarkBoughtLabel } from '../gifts/gift-type'
import { buildProgressFlagPatch } from '../gifts/purchase'
import type { Item } from '../records'
import type { GiftSaving } from '../saving/use-gift-saving'
import { needsWrapping, setWrappingRequiredTag } from '../wrapping/wrapping'
import { GiftProgressToggles } from './gift-progress-toggles'
import '../claims/claim-box.css'

/**
 * Merges into the Procedures interface of that module and exists for the types alone. The result
 * may be null, which BoughtElsewhere takes as nothing to tell.
 */
declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_buyer_elsewhere: string | null
  }
}

interface GiftStatusProps {
  gift: Item
  readOnly: boolean
  gifts: GiftSaving
  onMarkBought: (gift: Item) => void
}

/** What has been done about a gift, and the next thing to do. */
export function GiftStatus({ gift, readOnly, gifts, onMarkBought }: GiftStatusProps) {
  // Has to come first: a gift bought by somebody else may have the status "bought" too, and would
  // otherwise get the progress steps.
  if (gift.purchased_by_other) return <BoughtByOther gift={gift} />
  // A gift that isn't bought has only the buy button to offer, so nothing is left to show when
  // readOnly.
  if (gift.status !== 'bought') {
    return readOnly ? null : <StillToBuy gift={gift} onMarkBought={onMarkBought} />
  }

  // The wrapping button sets the opposite of this. Turning wrapping off also clears wrapped and
  // its date in the same change, so that no gift is both wrapped and without need of it. Turning
  // it on writes the tags alone, because spreading false adds no fields.
  const isToWrap = needsWrapping(gift)
  return (
    <Section title="Progress">
      <BoughtElsewhere gift={gift} />
      <GiftProgressToggles
        item={gift}
        readOnly={readOnly}
        onToggle={(step, on) => {
          // For the message only: "ordered" becomes "Ordered", giving "Ordered marked" or "Ordered
          // cleared".
          const name = step.charAt(0).toUpperCase() + step.slice(1)
          void gifts.change(
            gift,
            (now) => buildProgressFlagPatch(now, step, on),
            `${name} ${on ? 'marked' : 'cleared'}`,
          )
        }}
      />
      {!readOnly && !gift.is_extra_expense && (
        <button
          type="button"
          className="text-link -mb-[10px]"
          aria-pressed={!isToWrap}
          onClick={() =>
            gifts.change(
              gift,
              ({ tags }) => ({
                tags: setWrappingRequiredTag(tags, !isToWrap),
                ...(isToWrap && { wrapped: false, wrapped_date: null }),
              }),
              isToWrap ? 'No wrapping needed' : 'Wrapping needed',
            )
          }
        >
          {isToWrap ? 'No wrapping needed' : 'Wrapping needed after all'}
        </button>
      )}
    </Section>
  )
}

function StillToBuy({ gift, onMarkBought }: Pick<GiftStatusProps, 'gift' | 'onMarkBought'>) {
  // A claim by somebody else adds a banner but doesn't block the button.
  const claim = useGiftClaim(gift)
  return (
    <div className="grid gap-1">
      {claim.state === 'theirs' && <ClaimBanner claim={claim} />}
      <Button size="lg" className="w-full" onClick={() => onMarkBought(gift)}>
        {formatMarkBoughtLabel(gift.gift_type)}
      </Button>
    </div>
  )
}

/** Somebody whom a plan is shared with may have it at home, and nobody here could wrap it. */
function BoughtElsewhere({ gift }: { gift: Item }) {
  // With updated_at in the key, a changed gift counts as a new query and the buyer is asked for
  // again.
  const { data: buyer } = useQuery({
    queryKey: ['buyer-elsewhere', gift.id, gift.updated_at],
    queryFn: () => call('get_buyer_elsewhere', { _item_id: gift.id }),
  })
  // Covers loading and a failed call as well as null, so the notice appears only with a name to
  // show.
  if (!buyer) return null
  return (
    <div className="claim-box mb-3">
      <p className="font-bold">
        {formatBoughtByLabel(gift.gift_type)} {buyer}
      </p>
      <p>They don't plan in this household, so it may still be with them.</p>
    </div>
  )
}

function BoughtByOther({ gift }: { gift: Item }) {
  // Without a date the sentence about it is left out, and a missing or empty name reads "someone
  // else".
  const date = formatGiftDate(gift.purchased_by_other_date)
  return (
    <div className="claim-box">
      <p className="font-bold">
        {formatBoughtByLabel(gift.gift_type)} {gift.purchased_by_other_name || 'someone else'}
      </p>
      <p>
        {date && `Marked on ${date}. `}
        This gift is sorted, and it doesn't count towards your own spend or budget.
      </p>
    </div>
  )
}
