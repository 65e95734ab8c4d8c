/*
 * Works out somebody's earlier gifts and shows their number in the heading of a disclosure. The
 * same list is handed to `GiftingMemory`, whose code comes by a dynamic import, so the number and
 * the cards agree.
 */
import { useMemo } from 'react'
import { countOf } from '~/app/core/text/count-of'
import type { Room } from '~/app/planning/records'
import type { PlanningView } from '~/app/planning/use-planning'
import { Disclosure } from '~/app/ui/page/disclosure'
import { Loading } from '~/app/ui/page/loading'
import { shownLater } from '~/app/ui/shown-later'
import { type CurrentPlan, listPreviousGifts } from './previous-gifts'

const GiftingMemory = shownLater(
  async () => (await import('./gifting-memory')).GiftingMemory,
  <Loading label="Loading previous gifts" />,
)

export interface GiftingMemoryPanelProps {
  person: Room
  plan: CurrentPlan
  planning: PlanningView
}

/** What somebody was given in earlier years, and how it went down. */
export function GiftingMemoryPanel(panel: GiftingMemoryPanelProps) {
  const { allItems, earlierGifts } = panel.planning
  const { occasion, year } = panel.plan
  const personId = panel.person.id
  // Depends on the occasion and the year rather than on the plan object, so a new object with the
  // same values doesn't build the list again.
  const previous = useMemo(
    () => listPreviousGifts(allItems, personId, { occasion, year }),
    [allItems, personId, occasion, year],
  )
  return (
    <Disclosure
      later
      summary={
        <h2>
          Gifting memory
          <small>{awaited[earlierGifts] ?? describeCount(previous.length)}</small>
        </h2>
      }
    >
      <GiftingMemory {...panel} previous={previous} />
    </Disclosure>
  )
}

/**
 * Only 'there' has no words, which lets `??` fall through to the count. Until then nobody is told
 * that there are no gifts.
 */
const awaited = { awaited: 'Looking back…', unread: "Couldn't load", there: undefined }

const describeCount = (count: number) =>
  count ? `${countOf(count, 'previous gift')} saved` : 'No previous gifts saved yet'
