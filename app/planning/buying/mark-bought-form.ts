import { moneyEntry } from '~/app/core/money/format-currency'
import { knownAmount } from '~/app/core/money/known-amount'
import { isHandmadeItem } from '../gifts/gift-type'
import type { PurchaseOptions } from '../gifts/purchase'
import { normaliseStorageLocation } from '../hiding-places/storage-locations'
import type { Item } from '../records'

/** What stands in the fields of the mark-bought sheet. */
export interface MarkBoughtFormValues {
  amount: string
  ordered: boolean
  storage: string
  returnBy: string
}

/** A gift most likely cost what its shop asks today. */
export const buildMarkBoughtDefaults = (
  item: Item,
  checkedPrice: number | null = null,
): MarkBoughtFormValues => ({
  amount: moneyEntry(item.actual_price ?? checkedPrice ?? item.price),
  ordered: item.ordered,
  storage: item.storage_location ?? '',
  returnBy: item.return_by ?? '',
})

/** The amount paid, null where it isn't known; NaN for what is no amount. */
export function amountPaid({ amount }: Pick<MarkBoughtFormValues, 'amount'>) {
  return amount.trim() ? (knownAmount(amount) ?? Number.NaN) : null
}

export function purchaseOptions(item: Item, { ordered, storage, returnBy }: MarkBoughtFormValues) {
  const isHandmade = isHandmadeItem(item)
  return {
    ordered: ordered && !isHandmade,
    storage_location: normaliseStorageLocation(storage),
    return_by: isHandmade ? null : returnBy || null,
  } satisfies PurchaseOptions
}
