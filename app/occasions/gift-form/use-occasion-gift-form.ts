/*
 * Joins the shared saving of forms to the gifts of an occasion. It supplies the starting entries,
 * the check and the conversion, and words the failures for the person at the form. What it returns
 * is the shared form with the tied fields, a few facts worked out from the entries, and a guarded
 * `save`.
 */
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import {
  type ItemFormValues,
  itemFormValuesFromItem,
  newItemFormValues,
} from '~/app/planning/gift-form/item-form-values'
import { unconfirmedGift } from '~/app/planning/gift-form/save-item-form'
import { tieFields } from '~/app/planning/gift-form/tie-fields'
import { isHandmadeGiftType } from '~/app/planning/gifts/gift-type'
import type { Item } from '~/app/planning/records'
import type { OccasionGiftInput } from '~/app/planning/saving/create-occasion-gifts'
import type { SaveResult } from '~/app/planning/saving/save-result'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { checkOccasionGift, occasionGiftInput } from './occasion-gift-input'

/** How the page saves what was entered: in this gift, or as a new one. */
export type SaveOccasionGift = (input: OccasionGiftInput, item: Item | null) => Promise<SaveResult<unknown>>

export type OccasionGiftForm = ReturnType<typeof useOccasionGiftForm>

export function useOccasionGiftForm(item: Item | null, save: SaveOccasionGift, onSaved: () => void) {
  const form = useFormSaving<ItemFormValues>({
    stored: item ? itemFormValuesFromItem(item) : newItemFormValues({}),
    check: checkOccasionGift,
    async save(entries) {
      // Without an item the gift counts as new, which lets the chosen `recipientMode` through; for
      // an existing one it becomes `joint`.
      const result = await save(occasionGiftInput(entries, !item), item)
      if (result.ok) return result
      // Handled before the general advice, because here the gift may have been saved after all and
      // "Try again" could lead to a second one.
      if (result.why === 'unconfirmed') return { ...result, message: unconfirmedGift }
      const message = describeRecoveryAction(result.error, "We couldn't save this gift. Try again.")
      return { ...result, message }
    },
    onSaved,
  })
  // `submit` is called through the `save` below, which answers false and sends nothing while the
  // state is `unconfirmed`.
  const { entries, state, submit } = form
  return {
    ...form,
    ...tieFields(form),
    mode: 'gift' as const,
    item,
    isHandmade: isHandmadeGiftType(entries.giftType),
    isBought: entries.status === 'bought',
    /** Gifts that may have been saved are only saved again once somebody has looked for them. */
    save: async () => state !== 'unconfirmed' && submit(),
  }
}
