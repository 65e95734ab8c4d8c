/*
 * Holds the edit form and the sheet for marking a gift as bought, and open decides which of the
 * two shows. Both stay rendered: the form gets a boolean, the other the gift or null. On submit,
 * each hands save a function that calls updateGift with gift.updated_at, along with the message or
 * callback for afterwards.
 */
import { MarkBoughtSheet } from '../buying/mark-bought-sheet'
import { ItemFormSheet } from '../gift-form/item-form-sheet'
import { isHandmadeItem } from '../gifts/gift-type'
import { buildMarkBoughtPatch } from '../gifts/purchase'
import type { Item } from '../records'
import { updateGift } from '../saving/save-gift'
import { tellEdited } from '../saving/tell-edited'
import type { Save } from '../saving/use-saving'
import type { PlanningView } from '../use-planning'

/**
 * With null, both sheets are closed.
 */
export type GiftPageSheet = 'edit' | 'buy' | null

interface GiftPageSheetsProps {
  gift: Item
  planning: PlanningView
  save: Save
  open: GiftPageSheet
  onClose: () => void
}

export function GiftPageSheets({ gift, planning, save, open, onClose }: GiftPageSheetsProps) {
  const { householdId, activeRooms, activeYear } = planning
  // An extra expense goes before the stash when both flags are set. Only the mode "gift" passes
  // the chosen roomIds to updateGift; the other modes pass null.
  const mode = gift.is_extra_expense ? 'expense' : gift.is_stash ? 'stash' : 'gift'
  return (
    <>
      <ItemFormSheet
        open={open === 'edit'}
        onOpenChange={onClose}
        mode={mode}
        item={gift}
        rooms={activeRooms}
        activeYear={activeYear}
        householdId={householdId}
        onSubmit={({ values, roomIds }) =>
          save(
            () => updateGift(gift.id, values, mode === 'gift' ? roomIds : null, gift.updated_at),
            (saved) => tellEdited(gift, saved),
          )
        }
      />
      <MarkBoughtSheet
        item={open === 'buy' ? gift : null}
        onOpenChange={onClose}
        onConfirm={(amount, options) =>
          save(
            () => updateGift(gift.id, buildMarkBoughtPatch(gift, amount, options), null, gift.updated_at),
            isHandmadeItem(gift) ? 'Marked as made' : 'Marked as bought',
          )
        }
      />
    </>
  )
}
