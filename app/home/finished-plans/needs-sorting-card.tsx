import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { LinkRow } from '~/app/ui/page/link-row'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import type { NeedsSortingItem } from './finished-plans'
import { needsSortingQuery } from './finished-plans-queries'
import { GiftToSort } from './gift-to-sort'
import { RowSheet } from './row-sheet'
import { useSortGift } from './use-sort-gift'

/** The gifts that nobody bought before their plan was over: each waits for somebody to decide. */
export function NeedsSortingCard({ householdId }: { householdId: string }) {
  const { data, isLoading } = useQuery(needsSortingQuery(householdId))
  const { sorting, sort } = useSortGift(householdId)
  const [chosen, setChosen] = useState<Record<string, string>>({})
  const [toRemove, askToRemove] = useState<NeedsSortingItem | null>(null)
  if (isLoading) {
    return (
      <section aria-label="Needs sorting" className="py-4 text-small text-muted-foreground">
        Checking finished-plan gifts…
      </section>
    )
  }
  if (!data?.items.length) return null
  const count = data.items.length
  return (
    <>
      <RowSheet
        waiting
        row={
          <LinkRow
            icon={<GiftGlyph stage="to-buy" width="20" height="20" />}
            eyebrow="Finished plans"
            title={count === 1 ? '1 gift needs sorting' : `${count} gifts need sorting`}
          >
            Decide what to do with gifts that were not bought before their plan finished.
          </LinkRow>
        }
        title="Needs sorting"
        description="Nothing is carried into another occasion automatically. Choose what should happen to each unfinished gift."
      >
        {data.items.map((item) => (
          <GiftToSort
            key={item.itemId}
            item={item}
            targets={data.targets}
            chosen={chosen[item.itemId] ?? ''}
            onChoose={(target) => setChosen({ ...chosen, [item.itemId]: target })}
            isBeingSorted={sorting === item.itemId}
            disabled={!!sorting}
            onSort={(action, target) => sort(item, action, target)}
            onRemove={() => askToRemove(item)}
          />
        ))}
      </RowSheet>
      <ConfirmDestructiveAction
        open={!!toRemove}
        onOpenChange={(open) => open || askToRemove(null)}
        title={`Remove ${toRemove?.name ?? 'gift'}?`}
        description="This permanently removes this unfinished gift."
        confirmLabel="Remove gift"
        onConfirm={() => toRemove && sort(toRemove, 'remove')}
      />
    </>
  )
}
