/*
 * Shows the earlier gifts that the panel hands in and lets somebody add to them or copy one into
 * the current plan. A failed read is asked about first, then a pending one, then an empty list, so
 * "nothing saved" is never said of gifts that haven't been read. All cards share one
 * `useQuickAdd`, whose `copied` id tells which of them is busy.
 */
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Loading } from '~/app/ui/page/loading'
import type { GiftingMemoryPanelProps } from './gifting-memory-panel'
import { PreviousGiftCard } from './previous-gift-card'
import { occasionLabel, type PreviousGift, summariseGiftingMemory } from './previous-gifts'
import { useQuickAdd } from './use-quick-add'
import './gifting-memory.css'

/**
 * The sheet and its form come by a dynamic import of their own, apart from the code of the list.
 */
const PreviousGiftSheet = openedLater(async () => (await import('./previous-gift-sheet')).PreviousGiftSheet)

interface GiftingMemoryProps extends GiftingMemoryPanelProps {
  previous: PreviousGift[]
}

/** The gifts themselves, to look at, add to and take up again. */
export function GiftingMemory({ person, plan, planning: { earlierGifts }, previous }: GiftingMemoryProps) {
  // These two only word the button on the cards. The copying and the sheet get the whole plan.
  const { occasion, year } = plan
  const [isAdding, setAdding] = useState(false)
  // Holds a single id. If a second gift is copied while the first is still on its way, the busy
  // mark moves to the second card.
  const quickAdd = useQuickAdd(person, plan)
  // Shared by the empty notice and the filled list. The sheet it opens stands outside those
  // branches, so it keeps its place when the first saved gift turns one into the other.
  const addButton = (
    <Button variant="secondary" onClick={() => setAdding(true)}>
      <Plus />
      Add previous gift
    </Button>
  )
  return (
    <>
      <p className="text-small text-muted-foreground">
        A factual record of gifts already saved for {person.name} across birthdays and Christmas. Quick Add
        copies an old idea into the current list without changing this history.
      </p>
      {earlierGifts === 'unread' ? (
        <p role="status" className="mt-4">
          Earlier gifts couldn't load. We keep trying.
        </p>
      ) : earlierGifts === 'awaited' ? (
        <Loading label="Loading previous gifts" className="mt-4" />
      ) : previous.length === 0 ? (
        <EmptyState missing="gifts" title="No gifting memory saved yet" className="mt-4">
          <p>Add something you gave {person.name} before you started using Tovera.</p>
          {addButton}
        </EmptyState>
      ) : (
        <>
          <div className="mt-3">{addButton}</div>
          <MemorySummary previous={previous} />
          <ul>
            {previous.map((entry) => (
              <PreviousGiftCard
                key={entry.gift.id}
                {...entry}
                quickAddLabel={`Quick Add to ${occasionLabel(occasion)} ${year}`}
                isAdding={quickAdd.copied === entry.gift.id}
                onQuickAdd={() => quickAdd.add(entry.gift)}
              />
            ))}
          </ul>
        </>
      )}
      <PreviousGiftSheet open={isAdding} onOpenChange={setAdding} person={person} plan={plan} />
    </>
  )
}

/**
 * Relies on the order of `listPreviousGifts`, as the first entry is taken for the most recent. For
 * Map (birthday 2025), Mug and Scarf (Christmas 2025) it counts three gifts and one year, and
 * reads "Birthday + Christmas".
 */
function MemorySummary({ previous }: { previous: PreviousGift[] }) {
  const { giftCount, years, occasions, mostRecent } = summariseGiftingMemory(previous)
  return (
    <div className="memory-summary">
      <Badge variant="outline">{countOf(giftCount, 'previous gift')}</Badge>
      <Badge variant="outline">{countOf(years.length, 'year')} remembered</Badge>
      <span>{occasions.map(occasionLabel).join(' + ')}</span>
      {mostRecent && (
        <p>
          Most recent saved gift: <strong>{mostRecent.gift.name}</strong> ·{' '}
          {occasionLabel(mostRecent.occasion)} {mostRecent.year}
        </p>
      )}
    </div>
  )
}
