/*
 * Shows the sheet that is open over a person's gifts and saves what is done in it. Which one is
 * open is held by the parent as a kind and a gift's id, and the gift itself is looked up again on
 * each render. A save hands over the gift's updated_at with the change, so both must come from the
 * same record.
 */
import { MarkBoughtSheet } from '~/app/planning/buying/mark-bought-sheet'
import { ItemActionsSheet } from '~/app/planning/gift-card/item-actions-sheet'
import { ItemFormSheet } from '~/app/planning/gift-form/item-form-sheet'
import { buildClearPurchasePatch, buildMarkBoughtPatch } from '~/app/planning/gifts/purchase'
import { hasRecipientSelectionChanged } from '~/app/planning/people/recipient-selection'
import { ChooseRecipientsSheet } from '~/app/planning/recipients/choose-recipients-sheet'
import type { Item, ItemStatus, Room } from '~/app/planning/records'
import { createGift } from '~/app/planning/saving/create-gift'
import { deleteGift } from '~/app/planning/saving/delete-gift'
import { updateGift } from '~/app/planning/saving/save-gift'
import { tellEdited } from '~/app/planning/saving/tell-edited'
import { useSaving } from '~/app/planning/saving/use-saving'
import type { PlanningView } from '~/app/planning/use-planning'

/** What is open over a person's gifts. */
export type GiftSheet =
  { kind: 'add'; status: ItemStatus } | { kind: 'actions' | 'edit' | 'buy' | 'people'; giftId: string }

interface PersonGiftSheetsProps {
  person: Room
  planning: PlanningView
  open: GiftSheet | null
  /**
   * Called with null to close. Another sheet replaces the one that is open, as when the actions
   * lead on to editing.
   */
  onOpen: (sheet: GiftSheet | null) => void
  /** A gift went to another tab. */
  onMoved: (status: ItemStatus) => void
}

export function PersonGiftSheets({ person, planning, open, onOpen, onMoved }: PersonGiftSheetsProps) {
  const { householdId, activeRooms, activeYear } = planning
  const save = useSaving(householdId)
  const close = () => onOpen(null)
  /** The gift as it is now, so that no change is made to an older state. */
  const giftOf = (kind: GiftSheet['kind']) =>
    (open?.kind === kind && open.kind !== 'add' && planning.allItems.find(({ id }) => id === open.giftId)) ||
    null
  // Null unless the edit sheet is open and its gift still exists, so the form also closes when the
  // gift disappears from the plan.
  const edited = giftOf('edit')
  // Shared by the forms for adding and editing. Since close ignores its argument, any change of
  // openness that a form reports closes it.
  const form = { mode: 'gift', rooms: activeRooms, activeYear, householdId, onOpenChange: close } as const

  return (
    <>
      <ItemFormSheet
        {...form}
        open={open?.kind === 'add'}
        defaultRoomId={person.id}
        defaultStatus={open?.kind === 'add' ? open.status : undefined}
        onSubmit={async ({ values, roomIds }) => {
          // Without a household nothing can be created, so the submit ends in false before any
          // request is made.
          if (!householdId) return false
          // A gift for which nobody was chosen goes to the person whose page this is.
          const people = roomIds.length > 0 ? roomIds : [person.id]
          return save(() => createGift(householdId, values, people), 'Gift added')
        }}
      />
      <ItemFormSheet
        {...form}
        open={!!edited}
        item={edited}
        onSubmit={async ({ values, roomIds }) =>
          !!edited &&
          save(
            () => updateGift(edited.id, values, roomIds, edited.updated_at),
            (saved) => tellEdited(edited, saved),
          )
        }
      />
      <ItemActionsSheet
        item={giftOf('actions')}
        onOpenChange={close}
        onEdit={({ id }) => onOpen({ kind: 'edit', giftId: id })}
        onMove={({ id }) => onOpen({ kind: 'people', giftId: id })}
        onStatus={async (gift, status) => {
          // The sheet closes before the save starts. The gift comes in as an argument, so the rest
          // doesn't depend on an open sheet.
          close()
          // A gift that moves back loses its purchase details in the same update. The clearing
          // patch is spread last, so a key found in both would be taken from it.
          const patch = { status, ...buildClearPurchasePatch(gift.tags) }
          const label = status === 'inspiration' ? 'Ideas' : 'To Buy'
          const moved = await save(
            () => updateGift(gift.id, patch, null, gift.updated_at),
            `Moved to ${label}`,
          )
          // The page follows the gift to its new tab only once the move is saved. After a failure
          // the gift is still where it was.
          if (moved) onMoved(status)
        }}
        onDelete={(gift) => {
          close()
          void save(() => deleteGift(gift.id, gift.updated_at), 'Gift deleted')
        }}
      />
      <MarkBoughtSheet
        item={giftOf('buy')}
        onOpenChange={close}
        onConfirm={async (amount, options) => {
          // Looked up at the moment of confirming. If the gift is gone, the answer is false and
          // nothing is saved.
          const gift = giftOf('buy')
          if (!gift) return false
          const patch = buildMarkBoughtPatch(gift, amount, options)
          return save(() => updateGift(gift.id, patch, null, gift.updated_at), 'Marked as bought')
        }}
      />
      <ChooseRecipientsSheet
        item={giftOf('people')}
        rooms={activeRooms}
        title="Change person"
        description="Choose who this gift is for. Select more than one person for a joint gift."
        confirmLabel="Save change"
        successMessage="Person changed!"
        onOpenChange={close}
        onConfirm={async (roomIds) => {
          const gift = giftOf('people')
          return !!gift && save(() => changePeople(gift, roomIds), 'Person changed')
        }}
      />
    </>
  )
}

/**
 * Changes nothing but the recipients, hence the empty patch. The saved recipients are compared
 * with the chosen ones, and a difference is thrown as an error, so that the caller's success
 * message isn't reached by a change that didn't take hold.
 */
async function changePeople(gift: Item, roomIds: string[]) {
  const saved = await updateGift(gift.id, {}, roomIds, gift.updated_at)
  if (hasRecipientSelectionChanged(saved.room_ids, roomIds)) {
    throw new Error('Could not confirm the change. Check the gift list before retrying.')
  }
}
