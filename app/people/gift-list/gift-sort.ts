import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import type { Item } from '~/app/planning/records'

export const GIFT_SORT_OPTIONS = [
  { value: 'recent', label: 'Recently added' },
  { value: 'name', label: 'Name A–Z' },
  { value: 'price-low', label: 'Price: low to high' },
  { value: 'price-high', label: 'Price: high to low' },
] as const

export type GiftSort = (typeof GIFT_SORT_OPTIONS)[number]['value']

export const normaliseGiftSort = (value: unknown): GiftSort =>
  GIFT_SORT_OPTIONS.find((option) => option.value === value)?.value ?? 'recent'

/** The gifts whose name or shop holds the text. They come newest first, which is what "recent" means. */
export function filterAndSortGifts(gifts: readonly Item[], query: string, sort: GiftSort) {
  const term = lower(query.trim())
  const found = gifts.filter((gift) =>
    [gift.name, gift.retailer_name ?? ''].some((text) => lower(text).includes(term)),
  )
  if (sort === 'name') return found.sort((a, b) => byName.compare(a.name, b.name))
  if (sort === 'recent') return found
  const direction = sort === 'price-low' ? 1 : -1
  const rank = (gift: Item) => {
    const total = effectiveItemTotal(gift)
    // Without a price a gift comes last either way.
    return total === null ? Number.POSITIVE_INFINITY : total * direction
  }
  return found.sort((a, b) => compare(rank(a), rank(b)))
}

const lower = (text: string) => text.toLocaleLowerCase('en-GB')

const byName = new Intl.Collator('en-GB', { sensitivity: 'base', numeric: true })

/** Unlike a difference, it also knows that two endless numbers are equal. */
const compare = (a: number, b: number) => (a === b ? 0 : a < b ? -1 : 1)
