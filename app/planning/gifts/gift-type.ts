import type { Item } from '../records'

export const GIFT_TYPE_LABELS = {
  main_present: 'Main present',
  stocking_filler: 'Stocking filler',
  small_gift: 'Small gift',
  from_santa: 'From Santa',
  joint_gift: 'Joint gift',
  handmade: 'Handmade',
  other: 'Other',
} as const

export type GiftType = keyof typeof GIFT_TYPE_LABELS

export const HANDMADE_GIFT_TYPE = 'handmade'

export const isHandmadeGiftType = (type: unknown) => type === HANDMADE_GIFT_TYPE

export const isHandmadeItem = (item: Pick<Item, 'gift_type'>) => isHandmadeGiftType(item.gift_type)

export function formatGiftStatus(status: string, type?: unknown) {
  const isHandmade = isHandmadeGiftType(type)
  if (status === 'inspiration') return 'Idea'
  if (status === 'need_to_get') return isHandmade ? 'To make' : 'To buy'
  return status === 'bought' ? madeOrBought(type) : status.replaceAll('_', ' ')
}

export function formatMarkBoughtLabel(type: unknown, form: 'short' | 'mark' | 'mark-as' = 'mark-as') {
  if (form === 'short') return madeOrBought(type)
  return `Mark ${form === 'mark' ? '' : 'as '}${madeOrBought(type).toLowerCase()}`
}

export const formatPriceFieldLabel = (type: unknown) => (isHandmadeGiftType(type) ? 'Cost (£)' : 'Price (£)')

export const formatSomeoneElseLabel = (type: unknown) =>
  `Someone else ${madeOrBought(type).toLowerCase()} this`

export const formatBoughtByLabel = (type: unknown) => `${madeOrBought(type)} by`

const madeOrBought = (type: unknown) => (isHandmadeGiftType(type) ? 'Made' : 'Bought')
