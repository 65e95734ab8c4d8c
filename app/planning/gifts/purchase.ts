import { localDateString } from '~/app/core/calendar/local-date'
import { itemOccasion, itemOccasionYear } from '../plans/item-occasion'
import type { Item, ItemStatus, ItemValues } from '../records'
import { isHandmadeItem } from './gift-type'
import { stripFulfilmentTags } from './tags'

/** What a gift that is not bought may say about its purchase: nothing. */
export const buildClearPurchasePatch = (tags?: readonly string[] | null): ItemValues => ({
  actual_price: null,
  purchase_date: null,
  purchased_by_other: false,
  purchased_by_other_name: null,
  purchased_by_other_date: null,
  ordered: false,
  ordered_date: null,
  delivered: false,
  delivered_date: null,
  wrapped: false,
  wrapped_date: null,
  storage_location: null,
  return_by: null,
  return_resolved: false,
  ...(tags && { tags: stripFulfilmentTags(tags) }),
})

/** What a new gift says about its purchase. */
export const capturePurchaseFields = (status: ItemStatus, price: number | null, now = new Date()) =>
  status === 'bought'
    ? { actual_price: price, purchase_date: localDateString(now) }
    : { actual_price: null, purchase_date: null }

export interface PurchaseOptions {
  ordered?: boolean
  storage_location?: string | null
  return_by?: string | null
  reminder_date?: string | null
  reminder_note?: string | null
}

/** Marks a gift bought by ourselves for this amount. */
export function buildMarkBoughtPatch(
  item: Item,
  amount: number | null,
  options: PurchaseOptions = {},
): ItemValues {
  const isHandmade = isHandmadeItem(item)
  const ordered = !!options.ordered && !isHandmade
  return {
    status: 'bought',
    price: amount,
    actual_price: amount,
    purchase_date: item.purchase_date ?? localDateString(),
    ...boughtFor(item),
    purchased_by_other: false,
    purchased_by_other_name: null,
    purchased_by_other_date: null,
    ...progress(item, 'ordered', ordered),
    ...progress(item, 'delivered', ordered && item.delivered),
    ...progress(item, 'wrapped', item.wrapped),
    storage_location: options.storage_location ?? item.storage_location,
    return_by: isHandmade ? null : (options.return_by ?? item.return_by),
    return_resolved: false,
    reminder_date: options.reminder_date ?? item.reminder_date,
    reminder_note: options.reminder_note ?? item.reminder_note,
    tags: stripFulfilmentTags(item.tags),
  }
}

/** A purchase settles the plan year of a Christmas or birthday gift; a gift of another occasion stays there. */
function boughtFor(item: Item): ItemValues {
  if (item.occasion === 'custom') return {}
  const occasion = itemOccasion(item)
  const year = itemOccasionYear(item)
  return {
    occasion,
    occasion_year: year,
    gift_year: occasion === 'christmas' ? (item.gift_year ?? year) : null,
  }
}

interface PurchaseForm {
  status: ItemStatus
  price: number | null
  purchasedByOther: boolean
  purchasedByOtherName: string | null
  ordered: boolean
  delivered: boolean
  wrapped: boolean
}

/** What the gift form says about the purchase, of a gift it edits or a new one. */
export function buildPurchaseStatePatch(item: Item | null, form: PurchaseForm): ItemValues {
  if (form.status !== 'bought') return buildClearPurchasePatch(item?.tags)
  const wasBought = item?.status === 'bought'
  return {
    actual_price: form.price,
    purchase_date: item?.purchase_date ?? localDateString(),
    purchased_by_other: form.purchasedByOther,
    purchased_by_other_name: form.purchasedByOther ? form.purchasedByOtherName : null,
    purchased_by_other_date: form.purchasedByOther
      ? (item?.purchased_by_other_date ?? localDateString())
      : null,
    ...progress(item, 'ordered', form.ordered || form.delivered),
    ...progress(item, 'delivered', form.delivered),
    ...progress(item, 'wrapped', form.wrapped),
    return_resolved: wasBought && item.return_resolved,
    ...(item && !wasBought && { tags: stripFulfilmentTags(item.tags) }),
  }
}

type Step = 'ordered' | 'delivered' | 'wrapped'

/** Switches one step of a bought gift: what is delivered was ordered too. */
export function buildProgressFlagPatch(item: Item, step: Step, on: boolean): ItemValues {
  return {
    ...progress(item, step, on),
    ...(step === 'delivered' && on && progress(item, 'ordered', true)),
    ...(step === 'ordered' && !on && progress(item, 'delivered', false)),
  }
}

/** A step has a date exactly while it is done; the first date stays. */
const progress = (item: Item | null, step: Step, on: boolean): ItemValues => ({
  [step]: on,
  [`${step}_date`]: on ? (item?.[`${step}_date`] ?? localDateString()) : null,
})
