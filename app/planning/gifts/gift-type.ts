/*
 * Holds the types a gift can have and the wording that depends on them. Only `handmade` changes
 * the words: such a gift is made and has a cost, where any other type, or none, is bought and has
 * a price.
 */
import type { Item } from '../records'

export const GIFT_TYPE_OPTIONS = [
  { value: 'main_present', label: 'Main present' },
  { value: 'stocking_filler', label: 'Stocking filler' },
  { value: 'small_gift', label: 'Small gift' },
  { value: 'from_santa', label: 'From Santa' },
  { value: 'joint_gift', label: 'Joint gift' },
  { value: 'handmade', label: 'Handmade' },
  { value: 'other', label: 'Other' },
] as const

const HANDMADE_GIFT_TYPE = 'handmade'

export const isHandmadeGiftType = (type: unknown) => type === HANDMADE_GIFT_TYPE

export const isHandmadeItem = (item: Pick<Item, 'gift_type'>) => isHandmadeGiftType(item.gift_type)

export function formatGiftStatus(status: string, type?: unknown) {
  const isHandmade = isHandmadeGiftType(type)
  if (status === 'inspiration') return 'Idea'
  if (status === 'need_to_get') return isHandmade ? 'To make' : 'To buy'
  // A status not named above is shown with spaces for underscores: `on_hold` reads "on hold".
  return status === 'bought' ? madeOrBought(type) : status.replaceAll('_', ' ')
}

/**
 * For a handmade gift, `short` gives "Made", `mark` gives "Mark made" and the default "Mark as
 * made".
 */
export function formatMarkBoughtLabel(type: unknown, form: 'short' | 'mark' | 'mark-as' = 'mark-as') {
  if (form === 'short') return madeOrBought(type)
  return `Mark ${form === 'mark' ? '' : 'as '}${madeOrBought(type).toLowerCase()}`
}

export const formatPriceFieldLabel = (type: unknown) => (isHandmadeGiftType(type) ? 'Cost (£)' : 'Price (£)')

export const formatSomeoneElseLabel = (type: unknown) =>
  `Someone else ${madeOrBought(type).toLowerCase()} this`

export const formatBoughtByLabel = (type: unknown) => `${madeOrBought(type)} by`

const madeOrBought = (type: unknown) => (isHandmadeGiftType(type) ? 'Made' : 'Bought')
