import { useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Section } from '~/app/ui/page/section'
import { GiftCard } from '../gift-card/gift-card'
import type { PlanningView } from '../use-planning'
import { type OwnedGiftSheet, OwnedGiftSheets } from './owned-gift-sheets'
import { isGiftStashItem } from './stash-gift'

/** What people own already but have chosen nobody for. */
export function OwnedGifts({ planning }: { planning: PlanningView }) {
  const [sheet, setSheet] = useState<OwnedGiftSheet | null>(null)
  const gifts = planning.stashItems.filter(isGiftStashItem)
  const add = () => setSheet({ kind: 'add' })
  return (
    <Section title="Owned gifts without a person">
      <p className="text-small text-muted-foreground">
        {gifts.length > 0
          ? `${countOf(gifts.length, 'gift is', 'gifts are')} waiting to be assigned.`
          : 'Keep presents here when you already own them but have not decided who they are for yet.'}
      </p>
      {gifts.length === 0 ? (
        <EmptyState missing="gifts" title="No unassigned owned gifts" className="mt-heading">
          <p>Ideas you have not bought yet belong in Gift Inbox.</p>
          <Button onClick={add}>Add owned gift</Button>
        </EmptyState>
      ) : (
        <>
          <ul className="mt-heading">
            {gifts.map((gift) => (
              <li key={gift.id} className="pb-row">
                <GiftCard
                  item={gift}
                  rooms={planning.rooms}
                  onActions={({ id }) => setSheet({ kind: 'actions', giftId: id })}
                />
                <Button
                  variant="secondary"
                  className="w-full"
                  onClick={() => setSheet({ kind: 'assign', giftId: gift.id })}
                >
                  Assign to a person
                </Button>
              </li>
            ))}
          </ul>
          <Button variant="outline" className="w-full" onClick={add}>
            Add owned gift
          </Button>
        </>
      )}
      <OwnedGiftSheets planning={planning} open={sheet} onOpen={setSheet} />
    </Section>
  )
}
