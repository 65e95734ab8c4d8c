import { Link } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'
import { formatGiftDate } from '../gifts/gift-date'
import { isHandmadeItem } from '../gifts/gift-type'
import { updateGift } from '../gifts/save-gift'
import type { Item } from '../records'
import {
  buildReturnStagePatch,
  formatReturnStage,
  formatReturnStageAction,
  getNextReturnStage,
  getReturnStage,
} from '../returns/return-stage'
import type { Save } from '../use-saving'

interface GiftReturnProps {
  gift: Item
  readOnly: boolean
  save: Save
}

/** Until when a gift can go back, and how far that has come. */
export function GiftReturn({ gift, readOnly, save }: GiftReturnProps) {
  if (!gift.return_by || isHandmadeItem(gift)) return null
  const stage = getReturnStage(gift)
  const next = getNextReturnStage(stage)
  const advance = () =>
    save(
      () => updateGift(gift.id, buildReturnStagePatch(gift, next), null, gift.updated_at),
      formatReturnStage(next),
    )
  return (
    <section aria-label="Return" className="flex items-center justify-between gap-4">
      <div>
        <h2 className="font-bold">{formatReturnStage(stage)}</h2>
        <p className="text-small text-muted-foreground">
          Return by {formatGiftDate(gift.return_by)}
          {gift.receipt_image && ' · Receipt saved'}
        </p>
      </div>
      {readOnly ? (
        <Button asChild variant="outline">
          <Link to="/returns">Manage return</Link>
        </Button>
      ) : (
        <Button variant="outline" onClick={advance}>
          {formatReturnStageAction(stage)}
        </Button>
      )}
    </section>
  )
}
