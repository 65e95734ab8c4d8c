import { buildClearPurchasePatch, buildMarkBoughtPatch } from '../gifts/purchase'
import { joinTags } from '../gifts/tags'
import { valuesOf } from '../gifts/to-item'
import type { Item, ItemStatus, ItemValues } from '../records'
import { normaliseDuplicateTitle } from './comparable-text'

/**
 * What a gift takes over from another that it stands in for: all that it doesn't say itself, and the purchase where only
 * the other was bought.
 */
export function detailsToTake(existing: Item, said: ItemValues): ItemValues {
  const other = said.status === 'bought' ? said : { ...said, ...buildClearPurchasePatch() }
  const known = valuesOf(existing)
  const missing = toldTogether.filter((fields) => Object.values(pick(known, fields)).every(isBlank)).flat()
  const tags = joinTags(existing.tags, other.tags ?? [])
  const { status = existing.status, quantity = 1, notes } = other
  const isBought = existing.status === 'bought'
  const taken: ItemValues = {
    ...pick(other, missing, (value) => !isBlank(value)),
    ...(tags.length > existing.tags.length && { tags }),
    ...(notes &&
      !existing.notes?.includes(notes) && { notes: [existing.notes, notes].filter(Boolean).join('\n\n') }),
    // So many were paid for, whatever else is wanted.
    ...(quantity > 1 && existing.quantity === 1 && !isBought && { quantity }),
  }
  // What a gift would cost says nothing of what was paid for it.
  if (isBought && status !== 'bought') delete taken.price
  if (steps.indexOf(status) <= steps.indexOf(existing.status)) return taken
  return { ...taken, ...(status === 'bought' ? purchaseOf(other, { ...existing, ...taken }) : { status }) }
}

const steps: ItemStatus[] = ['inspiration', 'need_to_get', 'bought']

const shop = ['retailer_name', 'retailer_url', 'source_url', 'enrichment_status']

/** Half of it from one gift and half from the other would say something wrong. */
const toldTogether = [
  ['price', 'price_ex_vat'],
  shop,
  ['image', 'images'],
  ['reminder_date', 'reminder_note'],
  ...['gift_type', 'brand', 'description', 'selected_options'].map((field) => [field]),
  ...['actual_price', 'purchase_date', 'storage_location', 'return_by', 'receipt_image'].map((field) => [
    field,
  ]),
]

/** As it was told: so many, for that much, from where they can go back to. */
function purchaseOf(other: ItemValues, gift: Item): ItemValues {
  const paid = other.actual_price ?? null
  const isElsewhere =
    other.retailer_name &&
    normaliseDuplicateTitle(other.retailer_name) !== normaliseDuplicateTitle(gift.retailer_name)
  return {
    ...buildMarkBoughtPatch(gift, paid),
    ...pick(other, Object.keys(buildClearPurchasePatch())),
    ...(isElsewhere && pick(other, shop)),
    price: paid ?? gift.price,
    price_ex_vat: paid === null ? gift.price_ex_vat : !!other.price_ex_vat,
    quantity: other.quantity ?? 1,
  }
}

const pick = (
  values: ItemValues,
  fields: readonly string[],
  isWanted: (value: unknown) => boolean = (value) => value !== undefined,
): ItemValues =>
  Object.fromEntries(
    Object.entries(values).filter(([field, value]) => fields.includes(field) && isWanted(value)),
  )

const isBlank = (value: unknown) =>
  value == null || value === '' || value === false || (Array.isArray(value) && value.length === 0)
