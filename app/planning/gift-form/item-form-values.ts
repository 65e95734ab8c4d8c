/*
 * Builds the entries that the gift form starts with: blank ones for a new gift, or those read from
 * a saved one. The type of the entries is derived from the blank set, so a field added there must
 * also be read from an item before the code compiles. Nulls of the record become empty text here,
 * and itemFormPayload turns blank text back into null on saving.
 */
import { moneyEntry } from '~/app/core/money/format-currency'
import { visibleTags } from '../gifts/tags'
import type { RecipientMode } from '../people/recipient-selection'
import type { PlanningMode } from '../plans/planning-mode'
import type { Item, ItemStatus } from '../records'
import { normaliseRetailerName } from '../shops/retailer-name'

/** What stands in the fields of the gift form: text, but for ticks and choices. */
export type ItemFormValues = ReturnType<typeof newItemFormValues>

export interface NewItemDefaults {
  defaultRoomId?: string
  defaultStatus?: ItemStatus
  defaultOccasion?: PlanningMode
  defaultNotes?: string
}

/**
 * Price and quantity start as text like the other fields, and become numbers only in
 * itemFormPayload. A missing or empty room id gives an empty list, not a list that holds an empty
 * id.
 */
export const newItemFormValues = ({
  defaultRoomId,
  defaultStatus = 'need_to_get',
  defaultOccasion = 'christmas',
  defaultNotes = '',
}: NewItemDefaults) => ({
  name: '',
  price: '',
  quantity: '1',
  exVat: false,
  status: defaultStatus,
  occasion: defaultOccasion as Item['occasion'],
  giftType: '',
  expenseType: 'other',
  roomIds: defaultRoomId ? [defaultRoomId] : [],
  recipientMode: 'joint' as RecipientMode,
  retailerName: '',
  retailerUrl: '',
  brand: '',
  image: '',
  description: '',
  purchaseDate: '',
  notes: defaultNotes,
  storageLocation: '',
  returnBy: '',
  reminderDate: '',
  reminderNote: '',
  purchasedByOther: false,
  purchasedByOtherName: '',
  tags: '',
  receiptImage: '',
})

/**
 * A bought gift shows what was paid: with price 20 and actual_price 18, the field starts at 18.
 * Before that, or without an actual price, it shows the planned one.
 */
export const itemFormValuesFromItem = (item: Item): ItemFormValues => ({
  name: item.name,
  price: moneyEntry((item.status === 'bought' ? item.actual_price : null) ?? item.price),
  quantity: String(item.quantity || 1),
  exVat: item.price_ex_vat,
  status: item.status,
  occasion: item.occasion,
  giftType: item.gift_type ?? '',
  expenseType: item.expense_type ?? 'other',
  roomIds: item.room_ids,
  recipientMode: 'joint',
  retailerName: normaliseRetailerName(item.retailer_name, item.retailer_url || item.source_url),
  retailerUrl: item.retailer_url ?? '',
  brand: item.brand ?? '',
  image: item.image_reference ?? item.image ?? '',
  description: item.description ?? '',
  purchaseDate: item.purchase_date ?? '',
  notes: item.notes ?? '',
  storageLocation: item.storage_location ?? '',
  returnBy: item.return_by ?? '',
  reminderDate: item.reminder_date ?? '',
  reminderNote: item.reminder_note ?? '',
  purchasedByOther: item.purchased_by_other,
  purchasedByOtherName: item.purchased_by_other_name ?? '',
  tags: visibleTags(item.tags).join(', '),
  receiptImage: item.receipt_image ?? '',
})
