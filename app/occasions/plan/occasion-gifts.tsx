/*
 * Lists the gifts of one occasion, with a filter by stage and a button to add another. The parent
 * owns the query and the sheets; only the chosen stage is kept here. The query result decides
 * between an error, a loading line, two kinds of empty message and the tiles. An archived occasion
 * gets its own wording.
 */
import type { UseQueryResult } from '@tanstack/react-query'
import { Plus } from 'lucide-react'
import { useState } from 'react'
import { isMissing } from '~/app/core/network/is-missing'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { LoadError } from '~/app/ui/notices/load-error'
import { Section } from '~/app/ui/page/section'
import { OccasionGiftTile } from './occasion-gift-tile'

interface OccasionGiftsProps {
  occasion: UpcomingOccasion
  rooms: Room[]
  /**
   * The whole query result and not just the list, since a failed load needs its state and its
   * refetch.
   */
  gifts: UseQueryResult<Item[]>
  /** Left out once the occasion is over. */
  onAdd?: () => void
  onOpen: (gift: Item) => void
  /**
   * Holds back only the adding of gifts. Filtering and opening one still work.
   */
  disabled: boolean
}

type Stage = Item['status'] | 'all'

/**
 * The values are compared with a gift's status as it is stored; only the labels are free to
 * change.
 */
const stages: { value: Stage; label: string }[] = [
  { value: 'all', label: 'All' },
  { value: 'inspiration', label: 'Ideas' },
  { value: 'need_to_get', label: 'To Buy' },
  { value: 'bought', label: 'Bought' },
]

export function OccasionGifts({ occasion, rooms, gifts, onAdd, onOpen, disabled }: OccasionGiftsProps) {
  const [stage, setStage] = useState<Stage>('all')
  // Undefined until there is data, which the branches below tell apart from an empty list.
  const shown = gifts.data?.filter((gift) => stage === 'all' || gift.status === stage)
  // The order of the branches matters. A failed load without data also leaves the filtered list
  // undefined, so it is asked about before loading. The full list is checked before the filtered
  // one: with three bought gifts and 'To Buy' chosen, the filter gives none, but the message is
  // about the stage and doesn't claim that the occasion has no gifts.
  return (
    <Section title={`Gifts for ${occasion.name}`} className="occasion-gifts">
      <p data-caption className="text-small text-muted-foreground">
        {occasion.archived_at
          ? 'Gifts from this past occasion are kept in your history.'
          : "Gifts added here stay with this occasion and won't appear in Christmas or Birthdays."}
      </p>
      <StatusSwitch
        aria-label="Filter occasion gifts"
        statuses={stages}
        current={stage}
        onChange={setStage}
      />
      {onAdd && (
        <Button variant="secondary" wraps disabled={disabled} onClick={onAdd}>
          <Plus />
          Add a gift to this occasion
        </Button>
      )}
      {isMissing(gifts) ? (
        <LoadError title="These gifts couldn't load" onRetry={() => gifts.refetch()}>
          Nothing has been changed. Try loading this occasion again.
        </LoadError>
      ) : !shown ? (
        <p role="status" aria-label="Loading occasion gifts" aria-busy className="text-muted-foreground">
          Loading gifts…
        </p>
      ) : !gifts.data?.length ? (
        <EmptyState missing="gifts" title="No gifts here yet">
          <p>
            {occasion.archived_at
              ? 'There are no saved gifts for this past occasion.'
              : 'Add the first gift when you have an idea for this occasion.'}
          </p>
        </EmptyState>
      ) : shown.length === 0 ? (
        <p className="text-muted-foreground">No gifts in this stage yet.</p>
      ) : (
        <ul className="square-gifts occasion-gift-tiles">
          {shown.map((gift) => (
            <OccasionGiftTile key={gift.id} gift={gift} rooms={rooms} onOpen={() => onOpen(gift)} />
          ))}
        </ul>
      )}
    </Section>
  )
}
