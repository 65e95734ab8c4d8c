/*
 * Turns a gift record into what its page shows: labelled rows of text, a link to the product, the
 * chosen options and the picture sources. giftDetails gathers every candidate value under a label
 * that may depend on whether the gift is handmade or bought, then drops the falsy ones, so a
 * helper can say "nothing to show" with null or false. The product link takes the shop's address
 * before the source's and is also handed to normaliseRetailerName.
 */
import { formatMoney } from '~/app/core/money/format-currency'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { captureSourceDescription, captureSourceFromTags } from '../gifts/capture-source'
import { formatGiftDate } from '../gifts/gift-date'
import { isHandmadeItem } from '../gifts/gift-type'
import { hasHidingPlace } from '../hiding-places/held-gift'
import { isRecord } from '../offline/shapes'
import type { Item } from '../records'
import { normaliseRetailerName } from '../shops/retailer-name'
import { needsWrapping } from '../wrapping/wrapping'

/** Everything else that is kept with a gift, by what it is called. What isn't known is left out. */
export function giftDetails(gift: Item, isPast = false) {
  const isHandmade = isHandmadeItem(gift)
  const isBought = gift.status === 'bought'
  // Gives false for a handmade gift or a step not done, which drops the row. A step that is done
  // but has no date still reads "Yes".
  const bySomebody = (done: boolean, date: string | null) =>
    !isHandmade && done && (formatGiftDate(date) ?? 'Yes')
  // The keys become the labels and their order is the order of the rows, so moving an entry moves
  // its row on the page.
  const details = {
    [isHandmade ? 'Materials / retailer' : 'Retailer']: normaliseRetailerName(
      gift.retailer_name,
      productUrl(gift),
    ),
    Brand: gift.brand,
    'Added from': captureSourceDescription(captureSourceFromTags(gift.tags)),
    [priceLabel(gift)]: formatPaid(gift),
    Quantity: gift.quantity > 1 && String(gift.quantity),
    Hidden: !isPast && hasHidingPlace(gift) && gift.storage_location,
    'Date added': formatGiftDate(gift.created_at),
    [isHandmade ? 'Made' : 'Purchased']: isBought && (formatGiftDate(gift.purchase_date) ?? 'Not added'),
    Ordered: bySomebody(gift.ordered, gift.ordered_date),
    Delivered: bySomebody(gift.delivered, gift.delivered_date),
    Wrapping: needsWrapping(gift)
      ? gift.wrapped && (formatGiftDate(gift.wrapped_date) ?? 'Wrapped')
      : 'Not needed',
    'Return by': !isHandmade && formatGiftDate(gift.return_by),
    Reminder: formatGiftDate(gift.reminder_date),
    'Reminder note': gift.reminder_note,
    Description: gift.description,
    Notes: gift.notes,
  }
  // Null, false and empty text all leave a row out: a quantity of 1 gives false and no row, 2
  // gives "2".
  return Object.entries(details).flatMap(([label, value]) => (value ? [{ label, value }] : []))
}

function priceLabel(gift: Item) {
  if (!isHandmadeItem(gift)) return 'Price'
  return gift.status === 'bought' ? 'Cost' : 'Estimated cost'
}

function formatPaid({ status, purchased_by_other, actual_price, price }: Item) {
  // Comes before the amounts, so an actual_price of 5 on such a gift isn't shown.
  if (purchased_by_other) return 'Not recorded for your spend'
  // A bought gift reads actual_price alone: with a price of 45 and no actual_price it says "Not
  // added". Only null counts as missing, so 0 is still formatted.
  const amount = status === 'bought' ? actual_price : price
  return amount === null ? 'Not added' : formatMoney(amount)
}

/** Where the gift can be bought or looked at. */
export const productUrl = ({ retailer_url, source_url }: Item) =>
  safeExternalUrl(retailer_url) ?? safeExternalUrl(source_url)

/** What was chosen in the shop, such as "Size: M". */
export const chosenOptions = ({ selected_options }: Pick<Item, 'selected_options'>) =>
  Object.entries(isRecord(selected_options) ? selected_options : {})
    .filter(([, value]) => typeof value !== 'object' && String(value).trim())
    .map(([option, value]) => `${option}: ${value}`)

/** All its pictures, the main one first. Private ones by their reference. */
export const giftImages = ({ image, image_reference, images }: Item) => [
  ...new Set([image_reference ?? image, ...images].flatMap((source) => source || [])),
]
