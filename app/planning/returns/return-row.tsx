/*
 * Shows one return with its deadline, its receipt link and its place among the return stages, and
 * a button to move it on. The row holds no state of its own: the stage is read from the gift on
 * each render, and a press is handed to the caller, who saves it.
 */
import { Link } from '@tanstack/react-router'
import { Gift, ReceiptText } from 'lucide-react'
import { useId } from 'react'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { GiftPhotoLink } from '../gift-card/gift-link'
import { formatGiftDate } from '../gifts/gift-date'
import { hasReceipt } from '../gifts/portable-gift'
import {
  formatReturnStage,
  formatReturnStageAction,
  getReturnStage,
  RETURN_STAGES,
} from '../gifts/return-stage'
import { recipientNames } from '../people/recipient-names'
import type { Item, Room } from '../records'
import { formatDaysLeft, isReturnUrgent } from './return-dates'
import '../gift-card/gift-row.css'
import './return-row.css'

interface ReturnRowProps {
  gift: Item
  people: Room[]
  plan: string
  /**
   * Concerns this row alone and gives its button the busy label, whereas disabled can also be set
   * while another row is being saved.
   */
  isUpdating: boolean
  disabled: boolean
  onAdvance: () => void
}

export function ReturnRow({ gift, people, plan, isUpdating, disabled, onAdvance }: ReturnRowProps) {
  // The heading's id names the whole article and also describes the button, whose text is the same
  // for all gifts at one stage.
  const nameId = useId()
  const stage = getReturnStage(gift)
  // An empty text falls through as well as null, so a gift without recipient names shows its shop,
  // and without a shop 'Saved gift'.
  const source = recipientNames(gift, people) || gift.retailer_name || 'Saved gift'
  // Null once the gift is past the 'needed' stage or when its date can't be read, and then the
  // line ends after the date. The last day comes as the text 'today', not as 0, so it is still
  // shown.
  const daysLeft = formatDaysLeft(gift)
  return (
    <article className="gift-row return-row" aria-labelledby={nameId}>
      <GiftPhotoLink item={gift}>
        <Gift />
      </GiftPhotoLink>
      <div>
        <h3 id={nameId} className="gift-name">
          {gift.name}
        </h3>
        <p className="text-small text-muted-foreground">
          {source} · {gift.is_stash ? 'Gift Stash' : plan}
        </p>
        <p data-urgent={isReturnUrgent(gift)}>
          Return by {formatGiftDate(gift.return_by)}
          {daysLeft && ` · ${daysLeft}`}
        </p>
        <div className="mt-1.5 flex flex-wrap gap-1.5">
          <Badge variant={stage === 'refunded' ? 'bought' : 'to-buy'}>{formatReturnStage(stage)}</Badge>
          {hasReceipt(gift) && <Badge variant="outline">Receipt saved</Badge>}
        </div>
      </div>
      {hasReceipt(gift) && (
        <Button asChild variant="ghost" size="icon" className="gift-actions text-muted-foreground">
          <Link to="/gift/$itemId" params={{ itemId: gift.id }} aria-label={`View receipt for ${gift.name}`}>
            <ReceiptText />
          </Link>
        </Button>
      )}
      <ol className="return-steps" aria-label={`Return progress for ${gift.name}`}>
        {RETURN_STAGES.map((step) => (
          <li key={step} aria-current={step === stage ? 'step' : undefined}>
            {formatReturnStage(step)}
          </li>
        ))}
      </ol>
      <Button
        variant={stage === 'refunded' ? 'outline' : 'secondary'}
        aria-describedby={nameId}
        busy={isUpdating && 'Updating…'}
        disabled={disabled}
        onClick={onAdvance}
      >
        {formatReturnStageAction(stage)}
      </Button>
    </article>
  )
}
