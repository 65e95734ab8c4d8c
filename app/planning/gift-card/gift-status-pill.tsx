/*
 * Chooses one badge for a gift. What formatGoneBack says comes first and replaces the usual stage;
 * otherwise stageOf picks the glyph and the colour, and formatGiftStatus the word.
 */
import { Undo2 } from 'lucide-react'
import { Badge } from '~/app/ui/badge'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { formatGiftStatus } from '../gifts/gift-type'
import { formatGoneBack } from '../gifts/return-stage'
import type { Item } from '../records'

/**
 * The optional fields let a caller pass less than a whole item; without wrapped, a bought gift
 * counts as not wrapped.
 */
type Status = Pick<Item, 'status' | 'gift_type'> & Partial<Pick<Item, 'wrapped' | 'tags' | 'return_resolved'>>

/** How far a gift has come, as a word with its glyph. */
export function GiftStatusPill({ item }: { item: Status }) {
  const goneBack = formatGoneBack(item)
  if (goneBack) {
    return (
      <Badge variant="outline" className="gift-status">
        <Undo2 className="size-3.5" />
        <span>{goneBack}</span>
      </Badge>
    )
  }
  // Wrapped has a glyph of its own but borrows the badge look of bought.
  const stage = stageOf(item)
  return (
    <Badge variant={stage === 'wrapped' ? 'bought' : stage} className="gift-status">
      <GiftGlyph stage={stage} />
      <span>{formatGiftStatus(item.status, item.gift_type)}</span>
    </Badge>
  )
}

/**
 * The wrapped flag counts only past the first two statuses: need_to_get with wrapped set is still
 * to-buy.
 */
function stageOf({ status, wrapped }: Status) {
  if (status === 'inspiration') return 'idea'
  if (status === 'need_to_get') return 'to-buy'
  return wrapped ? 'wrapped' : 'bought'
}
