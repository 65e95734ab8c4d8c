/*
 * Lists the waiting gifts in a sheet and connects each one to the hook that sorts it. The state
 * here is what has not been sent yet: the plan picked for each gift, and the gift whose removal
 * awaits confirmation. The gifts themselves come from the parent, so a sorted one drops out when
 * the parent's query is refreshed.
 */
import { useState } from 'react'
import { ConfirmDialog } from '~/app/ui/overlays/confirm-dialog'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import type { NeedsSortingItem, NeedsSortingTarget } from './finished-plans'
import { GiftToSort } from './gift-to-sort'
import { RowSheet } from './row-sheet'
import { useSortGift } from './use-sort-gift'

interface NeedsSortingSheetProps extends OpenState {
  householdId: string
  gifts: { items: NeedsSortingItem[]; targets: NeedsSortingTarget[] }
}

export function NeedsSortingSheet({ householdId, gifts, ...state }: NeedsSortingSheetProps) {
  // `sorting` holds one gift's id: the row that matches shows it is busy, and any id at all
  // disables every row.
  const { sorting, sort } = useSortGift(householdId)
  // Maps a gift's id to its plan's key, so picking a plan for one gift leaves the others' picks
  // alone.
  const [chosen, setChosen] = useState<Record<string, string>>({})
  // Doubles as the dialog's open flag: a gift opens it, null closes it.
  const [toRemove, askToRemove] = useState<NeedsSortingItem | null>(null)
  return (
    <>
      <RowSheet
        {...state}
        title="Needs sorting"
        description="Nothing is carried into another occasion automatically. Choose what should happen to each unfinished gift."
      >
        {gifts.items.map((item) => (
          <GiftToSort
            key={item.itemId}
            item={item}
            targets={gifts.targets}
            chosen={chosen[item.itemId] ?? ''}
            onChoose={(target) => setChosen({ ...chosen, [item.itemId]: target })}
            isBeingSorted={sorting === item.itemId}
            disabled={!!sorting}
            onSort={(action, target) => sort(item, action, target)}
            onRemove={() => askToRemove(item)}
          />
        ))}
      </RowSheet>
      <ConfirmDialog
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
