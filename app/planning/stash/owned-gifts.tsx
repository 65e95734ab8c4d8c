/*
 * Lists the stash items that still need a person and offers to add another or assign one. Adding
 * and the card's actions go through the shared gift sheets, while assigning has its own sheet,
 * opened by the id kept here. That id is looked up in the filtered list on each render, so the
 * sheet gets the gift as it is now.
 */
import { useState } from 'react'
import { countOf } from '~/app/core/text/count-of'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Section } from '~/app/ui/page/section'
import { useOpened } from '../forms/opened'
import { GiftCard } from '../gift-card/gift-card'
import { useGiftSheets } from '../gift-sheets/use-gift-sheets'
import { isToAssign } from '../gifts/stash-gift'
import type { PlanningView } from '../use-planning'

/**
 * Its code is requested through import() when the loader runs, and the gift prop is what marks it
 * as open.
 */
const AssignGiftSheet = openedLater(
  async () => (await import('./assign-gift-sheet')).AssignGiftSheet,
  ({ gift }) => gift,
)

/** What people own already but have chosen nobody for. */
export function OwnedGifts({ planning }: { planning: PlanningView }) {
  const sheets = useGiftSheets(planning)
  const [assignedId, assign] = useState<string | null>(null)
  const gifts = planning.stashItems.filter(isToAssign)
  // A gift that no longer needs a person drops out of the list, and the lookup then gives
  // undefined even though the id is still set.
  const assigned = useOpened(
    assignedId,
    gifts.find(({ id }) => id === assignedId),
  )
  const add = () => sheets.add('stash', { defaultStatus: 'bought' })
  // The sheets stand outside the choice between empty notice and list, so adding works with no
  // gifts, and a sheet isn't unmounted when the last gift leaves the list.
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
              <li key={gift.id} className="grid pb-row">
                <GiftCard item={gift} rooms={planning.rooms} onActions={sheets.act} />
                <Button variant="secondary" className="sm:justify-self-end" onClick={() => assign(gift.id)}>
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
      {sheets.shown}
      <AssignGiftSheet planning={planning} gift={assigned} onClose={() => assign(null)} />
    </Section>
  )
}
