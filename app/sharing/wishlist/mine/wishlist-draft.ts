/*
 * Carries a wish through its form: a stored item or nothing becomes texts, a looked-up product may
 * be merged into them, and the result is checked and then converted for saving. Conversion does
 * not test anything itself, so the check has to come first. Gift or voucher is not a field of its
 * own; it is read from and written to the selected options. The functions share no state and
 * return new drafts rather than changing the one they get.
 */
import { moneyEntry } from '~/app/core/money/format-currency'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { isGiftPhotoReference } from '~/app/planning/photos/photo-reference'
import type { FormProblem } from '~/app/planning/saving/use-form-saving'
import type { PersonalWishlistInput, PersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'
import {
  GIFT_FORMAT_OPTION,
  type WishlistItemKind,
  wishlistKindFromOptions,
} from '~/app/planning/wishlist/wishlist-kind'
import type { ProductExtractionResult } from '~/app/products/lookup/lookup-result'

/** A wish as it stands in its form, all texts as they were typed. */
export interface PersonalWishlistDraft {
  name: string
  price: string
  productUrl: string
  image: string
  notes: string
  retailerName: string
  brand: string
  selectedOptions: Record<string, string>
}

/**
 * Missing values become empty texts, which `readDraft` later turns back into null. `defaultKind`
 * counts only when there are no stored options to take the kind from.
 */
export function draftOf(
  item: PersonalWishlistItem | null,
  defaultKind: WishlistItemKind,
): PersonalWishlistDraft {
  return {
    name: item?.name ?? '',
    price: moneyEntry(item?.price),
    productUrl: item?.product_url ?? '',
    image: item?.image ?? '',
    notes: item?.notes ?? '',
    retailerName: item?.retailer_name ?? '',
    brand: item?.brand ?? '',
    selectedOptions: item?.selected_options ?? optionsAs(defaultKind, {}),
  }
}

/** The options of a wish of this kind. */
export function optionsAs(kind: WishlistItemKind, options: Record<string, string>) {
  // The old format is taken out for both kinds. A gift is therefore marked by having no such
  // entry, and a voucher gets exactly one: 'Print' becomes 'Voucher', while Colour is kept.
  const { [GIFT_FORMAT_OPTION]: _format, ...others } = options
  return kind === 'voucher' ? { ...others, [GIFT_FORMAT_OPTION]: 'Voucher' } : others
}

type Product = Pick<
  ProductExtractionResult,
  'name' | 'price' | 'currency' | 'images' | 'retailerName' | 'brand' | 'url' | 'selectedOptions'
>

/** The form with what a shop's page told. What was typed while it was read stays. */
export function withProduct(
  draft: PersonalWishlistDraft,
  asked: PersonalWishlistDraft,
  product: Product,
): PersonalWishlistDraft {
  // The form has no place for a currency and takes pounds, so any other price counts as not found.
  const isPriced = product.price !== null && product.currency === 'GBP'
  // A price of 0 becomes the text '0', which is truthy and so still fills the field; the number 0
  // would be skipped by the `||` below.
  const found = {
    name: product.name,
    price: isPriced && String(product.price),
    image: product.images[0],
    retailerName: product.retailerName,
    brand: product.brand,
    productUrl: product.url,
  }
  const filled = { ...draft }
  for (const field of ['name', 'price', 'image', 'retailerName', 'brand', 'productUrl'] as const) {
    // A field is filled only if it still reads as it did when the lookup began. Null, false,
    // undefined or an empty text from the shop leaves the draft's own value.
    if (draft[field] === asked[field]) filled[field] = found[field] || draft[field]
  }
  // Options are replaced as a whole, without the comparison above, but the kind comes from the
  // draft. Without product options a gift ends up with {}.
  filled.selectedOptions = optionsAs(
    wishlistKindFromOptions(draft.selectedOptions),
    product.selectedOptions ?? {},
  )
  return filled
}

/** What has to be put right first. */
export function checkDraft({
  name,
  price,
  productUrl,
  image,
}: PersonalWishlistDraft): FormProblem<PersonalWishlistDraft> | null {
  // Links are optional, so blank text passes.
  const isLink = (text: string) => !text.trim() || !!safeExternalUrl(text.trim())
  if (!name.trim()) return { field: 'name', message: 'Add an item name' }
  // Number('') is 0, so an empty price passes. '12 or so' gives NaN, which fails the comparison,
  // and 'Infinity' is stopped by the second test.
  if (!(Number(price) >= 0 && Number.isFinite(Number(price)))) {
    return { field: 'price', message: 'Check the price' }
  }
  if (!isLink(productUrl)) return { field: 'productUrl', message: 'Check the product link' }
  // A reference to a private photo is accepted before the link test, so it need not be a web
  // address.
  if (!isGiftPhotoReference(image) && !isLink(image)) {
    return { field: 'image', message: 'Check the image link' }
  }
  return null
}

/** What to save, once it is checked. */
export function readDraft(draft: PersonalWishlistDraft): PersonalWishlistInput {
  // Blank text becomes null: ' ' is saved as nothing, ' Lamp ' as 'Lamp'.
  const text = (field: Exclude<keyof PersonalWishlistDraft, 'selectedOptions'>) => draft[field].trim() || null
  // Emptiness is settled before the conversion, because Number('') would save a price of 0. So ''
  // gives null and '0' gives 0.
  const price = text('price')
  return {
    name: draft.name.trim(),
    image: text('image'),
    price: price === null ? null : Number(price),
    productUrl: text('productUrl'),
    notes: text('notes'),
    retailerName: text('retailerName'),
    brand: text('brand'),
    selectedOptions: draft.selectedOptions,
  }
}
