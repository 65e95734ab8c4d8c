/*
 * Turns an old gift into the values of a new one to buy for the given plan. The listed price goes
 * before the paid one here, and a missing or zero quantity becomes 1. `planValues` also serves the
 * form for earlier gifts, so both set the plan's fields alike.
 */
import { REACTION_TAG_PREFIX } from '~/app/planning/journey/gift-reaction'
import { publicGiftImageSource } from '~/app/planning/photos/photo-reference'
import type { Item, ItemValues } from '~/app/planning/records'
import type { CurrentPlan } from './previous-gifts'

/** An old gift as one to buy again. How it went, and a private photo, stay with the old one. */
export const buildQuickAddValues = (gift: Item, plan: CurrentPlan): ItemValues & { name: string } => ({
  name: gift.name,
  price: gift.price ?? gift.actual_price,
  price_ex_vat: gift.price_ex_vat,
  quantity: Math.max(1, gift.quantity || 1),
  status: 'need_to_get',
  gift_type: gift.gift_type,
  tags: gift.tags.filter((tag) => !tag.startsWith(REACTION_TAG_PREFIX)),
  ...planValues(plan),
  retailer_name: gift.retailer_name,
  retailer_url: gift.retailer_url,
  source_url: gift.source_url,
  brand: gift.brand,
  image: gift.image_reference ? null : publicGiftImageSource(gift.image),
  images: gift.images,
  description: gift.description,
  notes: gift.notes,
  selected_options: gift.selected_options,
})

/**
 * Christmas 2025 gives 2025 for both years, while a birthday in 2027 gives an `occasion_year` of
 * 2027 and a null `gift_year`.
 */
export const planValues = ({ occasion, year }: CurrentPlan) => ({
  occasion,
  occasion_year: year,
  gift_year: occasion === 'christmas' ? year : null,
})
