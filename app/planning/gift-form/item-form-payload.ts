import { isHandmadeGiftType } from '../gifts/gift-type'
import { buildPurchaseStatePatch } from '../gifts/purchase'
import { mergeUserTags, stripFulfilmentTags } from '../gifts/tags'
import { normaliseStorageLocation } from '../hiding-places/storage-locations'
import { encodeRecipientSelection, type RecipientMode } from '../people/recipient-selection'
import { itemOccasion } from '../plans/item-occasion'
import { buildSavedOccasionFields, getPlanningYearFor, planOfNewPerson } from '../plans/occasion-fields'
import type { Item, ItemValues, Room } from '../records'
import type { ItemFormValues } from './item-form-values'

export type ItemFormMode = 'gift' | 'stash' | 'expense'

/** The form in which a gift is edited. */
export function itemFormMode({ is_extra_expense, is_stash }: Item): ItemFormMode {
  if (is_extra_expense) return 'expense'
  return is_stash ? 'stash' : 'gift'
}

/** What the gift form hands to the page that opened it, which saves it. */
export interface ItemFormPayload {
  values: ItemValues & { name: string }
  /** As `createGift` takes them: they also say whether each person gets a gift of their own. */
  roomIds: string[]
  recipientMode: RecipientMode
}

export interface ItemFormContext {
  mode: ItemFormMode
  /** The gift that is edited, as it is now. */
  item: Item | null
  rooms: readonly Room[]
  activeYear: number
}

export function itemFormPayload(entries: ItemFormValues, context: ItemFormContext): ItemFormPayload {
  const { mode, item } = context
  const recipientMode = item ? 'joint' : entries.recipientMode
  return {
    values: itemValues(entries, context),
    roomIds: mode === 'gift' ? encodeRecipientSelection(entries.roomIds, recipientMode) : [],
    recipientMode,
  }
}

/** Whether the form is about something that is made, not bought. */
export const isHandmadeForm = (mode: ItemFormMode, { giftType }: ItemFormValues) =>
  mode === 'gift' && isHandmadeGiftType(giftType)

function itemValues(entries: ItemFormValues, context: ItemFormContext): ItemFormPayload['values'] {
  const { mode, item } = context
  const isHandmade = isHandmadeForm(mode, entries)
  const isBought = entries.status === 'bought'
  const price = entries.price.trim() ? Number(entries.price) : null
  const { tags: _, ...purchase } = buildPurchaseStatePatch(item, {
    status: entries.status,
    price,
    purchasedByOther: isBought && entries.purchasedByOther,
    purchasedByOtherName: textOrNull(entries.purchasedByOtherName),
    ordered: !isHandmade && !!item?.ordered,
    delivered: !isHandmade && !!item?.delivered,
    wrapped: !!item?.wrapped,
  })
  return {
    ...purchase,
    ...planOf(entries, context),
    name: entries.name.trim(),
    price,
    quantity: Math.max(1, Number(entries.quantity) || 1),
    price_ex_vat: !isHandmade && entries.exVat,
    status: entries.status,
    gift_type: (mode === 'gift' && entries.giftType) || null,
    expense_type: mode === 'expense' ? entries.expenseType : null,
    is_stash: mode === 'stash',
    is_extra_expense: mode === 'expense',
    tags: tagsOf(entries, item),
    // Left out, a purchase is of today. One that is known already may lose its date.
    purchase_date: isBought
      ? (textOrNull(entries.purchaseDate) ?? (item?.status === 'bought' ? null : purchase.purchase_date))
      : null,
    description: textOrNull(entries.description),
    retailer_name: textOrNull(entries.retailerName),
    retailer_url: textOrNull(entries.retailerUrl),
    brand: textOrNull(entries.brand),
    image: textOrNull(entries.image),
    receipt_image: textOrNull(entries.receiptImage),
    notes: textOrNull(entries.notes),
    storage_location: normaliseStorageLocation(entries.storageLocation),
    return_by: isHandmade ? null : textOrNull(entries.returnBy),
    return_resolved: !isHandmade && !!item?.return_resolved,
    reminder_date: textOrNull(entries.reminderDate),
    reminder_note: textOrNull(entries.reminderNote),
  }
}

function planOf(entries: ItemFormValues, { mode, item, rooms, activeYear }: ItemFormContext) {
  const occasion = itemOccasion(entries)
  const room = rooms.find(({ id }) => entries.roomIds.includes(id))
  const year = getPlanningYearFor({ occasion, room, activeChristmasYear: activeYear })
  return {
    ...buildSavedOccasionFields(item, activeYear, mode === 'gift' ? entries.occasion : undefined, year),
    ...(item && item.occasion === entries.occasion && planOfNewPerson(item, entries.roomIds, rooms)),
  }
}

/** Bought anew, a gift is no longer given or on its way back. */
function tagsOf(entries: ItemFormValues, item: Item | null) {
  const tags = mergeUserTags(item?.tags, entries.tags.split(','))
  return entries.status === 'bought' && item?.status === 'bought' ? tags : stripFulfilmentTags(tags)
}

const textOrNull = (text: string) => text.trim() || null
