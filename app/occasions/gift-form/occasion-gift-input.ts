/*
 * Checks the entries of a gift for an occasion and converts them from form text into the values to
 * save. The conversion reports no problems itself, so the check has to pass first: otherwise a
 * price of "abc" would become NaN and an empty quantity 0.
 */
import type { ItemFormValues } from '~/app/planning/gift-form/item-form-values'
import { checkOffer, type ItemFormProblem } from '~/app/planning/gift-form/validate-item-form'
import { isHandmadeGiftType } from '~/app/planning/gifts/gift-type'
import { normaliseStorageLocation } from '~/app/planning/hiding-places/storage-locations'
import type { OccasionGiftInput } from '~/app/planning/saving/create-occasion-gifts'

/** The first thing to put right. */
export function checkOccasionGift(entries: ItemFormValues): ItemFormProblem | null {
  const { name, roomIds } = entries
  if (!name.trim()) return { field: 'name', message: 'Give this gift a name.' }
  if (roomIds.length === 0) return { field: 'roomIds', message: 'Choose who this gift is for.' }
  // Name and people come first, so a wrong price or link is reported once both are there.
  return checkOffer(entries)
}

/** The gift as it is saved. Its one price is also what was paid, once it is bought. */
export function occasionGiftInput(entries: ItemFormValues, isNew: boolean): OccasionGiftInput {
  // Blank has to be caught before `Number`, which would make it 0: an empty price is unknown,
  // whereas "0" is a price of zero.
  const price = entries.price.trim() ? Number(entries.price) : null
  return {
    values: {
      name: entries.name.trim(),
      price,
      actual_price: entries.status === 'bought' ? price : null,
      quantity: Number(entries.quantity),
      status: entries.status,
      gift_type: entries.giftType || null,
      retailer_name: textOrNull(entries.retailerName),
      retailer_url: textOrNull(entries.retailerUrl),
      image: textOrNull(entries.image),
      notes: textOrNull(entries.notes),
      storage_location: normaliseStorageLocation(entries.storageLocation),
      return_by: isHandmadeGiftType(entries.giftType) ? null : textOrNull(entries.returnBy),
      reminder_date: textOrNull(entries.reminderDate),
      reminder_note: textOrNull(entries.reminderNote),
    },
    roomIds: entries.roomIds,
    recipientMode: isNew ? entries.recipientMode : 'joint',
  }
}

/**
 * Text of nothing but spaces becomes null, and " Red " becomes "Red".
 */
const textOrNull = (text: string) => text.trim() || null
