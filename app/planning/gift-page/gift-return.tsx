/*
 * Shows the return date and stage of a gift, with a button that moves it one stage on. The current
 * stage is read from the gift and the next one follows from it. When readOnly, a link to the
 * returns page takes the button's place.
 */
import { Link } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'
import { formatGiftDate } from '../gifts/gift-date'
import { isHandmadeItem } from '../gifts/gift-type'
import { hasReceipt } from '../gifts/portable-gift'
import {
  buildReturnStagePatch,
  formatReturnStage,
  formatReturnStageAction,
  getNextReturnStage,
  getReturnStage,
} from '../gifts/return-stage'
import type { Item } from '../records'
import type { GiftSaving } from '../saving/use-gift-saving'

interface GiftReturnProps {
  gift: Item
  readOnly: boolean
  gifts: GiftSaving
}

/** Until when a gift can go back, and how far that has come. */
export function GiftReturn({ gift, readOnly, gifts }: GiftReturnProps) {
  // The return date is what brings this section up: without one nothing shows, whatever the stage.
  if (!gift.return_by || isHandmadeItem(gift)) return null
  const stage = getReturnStage(gift)
  // Fixed at render, so the button, its message and the patch agree on the stage aimed for. The
  // patch itself is built from the record that gifts.change passes in as now.
  const next = getNextReturnStage(stage)
  return (
    <section aria-label="Return" className="flex items-center justify-between gap-4">
      <div>
        <h2 className="font-bold">{formatReturnStage(stage)}</h2>
        <p className="text-small text-muted-foreground">
          Return by {formatGiftDate(gift.return_by)}
          {hasReceipt(gift) && ' · Receipt saved'}
        </p>
      </div>
      {readOnly ? (
        <Button asChild variant="outline">
          <Link to="/returns">Manage return</Link>
        </Button>
      ) : (
        <Button
          variant="outline"
          onClick={() =>
            gifts.change(gift, (now) => buildReturnStagePatch(now, next), formatReturnStage(next))
          }
        >
          {formatReturnStageAction(stage)}
        </Button>
      )}
    </section>
  )
}
