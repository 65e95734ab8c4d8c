/*
 * Shows a gift's status as a badge with a glyph; wrapping changes the glyph of a bought gift,
 * never the words.
 */
import { Badge } from '~/app/ui/badge'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'

/** How far a gift has come, in the words of shared plans. */
export function SharedGiftStatus({
  gift: { status, wrapped },
}: {
  gift: { status: string; wrapped: boolean }
}) {
  // A status without an entry in `stages`, such as `inspiration`, is shown as an idea.
  const [stage, words] = stages[status] ?? idea
  return (
    <Badge variant={stage}>
      <GiftGlyph stage={stage === 'bought' && wrapped ? 'wrapped' : stage} />
      {words}
    </Badge>
  )
}

const idea = ['idea', 'Idea'] as const
const stages: Record<string, typeof idea | readonly ['to-buy' | 'bought', string]> = {
  need_to_get: ['to-buy', 'To buy'],
  bought: ['bought', 'Bought'],
}
