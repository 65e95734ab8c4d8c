/*
 * Holds the add, edit, actions and assign sheets for stash gifts. One value from the parent says
 * which is open, so two can't be open together, and the sheets move on or close through onOpen.
 * The forms return the outcome of their save, while the quick actions close first and save
 * afterwards.
 */
import { ItemActionsSheet } from '../gift-card/item-actions-sheet'
import { ItemFormSheet } from '../gift-form/item-form-sheet'
import type { ItemStatus } from '../records'
import { createGift } from '../saving/create-gift'
import { deleteGift } from '../saving/delete-gift'
import { updateGift } from '../saving/save-gift'
import { useSaving } from '../saving/use-saving'
import type { PlanningView } from '../use-planning'
import { AssignGiftSheet } from './assign-gift-sheet'
import { stashItemValues } from './stash-gift'

/** What is open over the gifts without a person. */
export type OwnedGiftSheet = { kind: 'add' } | { kind: 'actions' | 'edit' | 'assign'; giftId: string }

interface OwnedGiftSheetsProps {
  planning: PlanningView
  open: OwnedGiftSheet | null
  onOpen: (sheet: OwnedGiftSheet | null) => void
}

export function OwnedGiftSheets({ planning, open, onOpen }: OwnedGiftSheetsProps) {
  const { householdId, activeRooms, activeYear, stashItems } = planning
  const save = useSaving(householdId)
  const close = () => onOpen(null)
  // Gives the gift only to the sheet whose kind is open, and null to the others. It is looked up
  // by id in the current stash, so a gift that has left it gives null as well. Ruling out 'add'
  // also tells TypeScript that giftId exists.
  const giftOf = (kind: OwnedGiftSheet['kind']) =>
    (open?.kind === kind && open.kind !== 'add' && stashItems.find(({ id }) => id === open.giftId)) || null
  const edited = giftOf('edit')
  const form = { mode: 'stash', rooms: activeRooms, activeYear, householdId, onOpenChange: close } as const

  return (
    <>
      <ItemFormSheet
        {...form}
        open={open?.kind === 'add'}
        defaultStatus="bought"
        onSubmit={async ({ values }) => {
          if (!householdId) return false
          const { status = 'bought', tags } = values
          // The stash values are spread last, so they win over the fields of the same name from
          // the form.
          const owned = { ...values, ...stashItemValues(tags, status) }
          return save(() => createGift(householdId, owned), doneFor(status, 'Added to stash'))
        }}
      />
      <ItemFormSheet
        {...form}
        open={!!edited}
        item={edited}
        onSubmit={async ({ values }) => {
          if (!edited) return false
          // A form that gives no status keeps the one the gift has. With 'bought' the message is
          // "Stash gift updated", with 'need_to_get' it is "Moved to Gift Inbox".
          const { status = edited.status, tags } = values
          const owned = { ...values, ...stashItemValues(tags, status) }
          return save(
            () => updateGift(edited.id, owned, null, edited.updated_at),
            doneFor(status, 'Stash gift updated'),
          )
        }}
      />
      <ItemActionsSheet
        item={giftOf('actions')}
        onOpenChange={close}
        onEdit={({ id }) => onOpen({ kind: 'edit', giftId: id })}
        onStatus={({ id, tags, updated_at }, status) => {
          // Closing makes giftOf return null, but the id, tags and updated_at were already taken
          // from the argument, so the save still has them.
          close()
          void save(
            () => updateGift(id, stashItemValues(tags, status), null, updated_at),
            doneFor(status, 'Stash gift updated'),
          )
        }}
        onDelete={({ id, updated_at }) => {
          close()
          void save(() => deleteGift(id, updated_at), 'Removed from stash')
        }}
      />
      <AssignGiftSheet planning={planning} gift={giftOf('assign')} onClose={close} />
    </>
  )
}

/** A gift that isn't bought leaves the stash. */
const doneFor = (status: ItemStatus, done: string) => (status === 'bought' ? done : 'Moved to Gift Inbox')
