/*
 * Turns a flat list of gifts into shops with their lines and sums. Each gift first becomes a line
 * with a cleaned quantity and price, and the lines are then gathered by retailer, sorted and added
 * up. The same sum serves each shop and the whole trip.
 */
import type { Item } from '~/app/planning/records'
import { normaliseRetailerName } from '~/app/planning/shops/retailer-name'

export type TripLine = ReturnType<typeof toLine>

export interface TripShop {
  retailer: string
  lines: TripLine[]
  knownTotal: number
  unknownPriceCount: number
  /** How many gifts the shops above it hold. */
  linesBefore: number
}

/** What to buy in which shop, and what that comes to. The shop with the most gifts is first. */
export function groupShoppingTrip(gifts: readonly Item[]) {
  const lines = gifts.map(toLine)
  const shops = new Map<string, TripLine[]>()
  for (const line of lines) {
    const shop = shops.get(line.retailer)
    if (shop) shop.push(line)
    else shops.set(line.retailer, [line])
  }
  // Shops with equally many gifts stand by name, so their order doesn't depend on the order of the
  // gifts.
  const sorted = [...shops].sort(
    ([a, linesOfA], [b, linesOfB]) => linesOfB.length - linesOfA.length || a.localeCompare(b, 'en-GB'),
  )
  let linesBefore = 0
  const groups = sorted.map(([retailer, lines]): TripShop => {
    // Raised first and taken back in the result: shops of 3, 1 and 1 lines get 0, 3 and 4.
    linesBefore += lines.length
    return { retailer, lines, ...sumOf(lines), linesBefore: linesBefore - lines.length }
  })
  const sum = sumOf(lines)
  return { lines, groups, ...sum, knownPriceCount: lines.length - sum.unknownPriceCount }
}

function toLine(item: Item) {
  // Zero, negative, infinite or unreadable quantities count as one.
  const quantity =
    Number(item.quantity) > 0 && Number.isFinite(Number(item.quantity)) ? Number(item.quantity) : 1
  // A price of 0 is known. A missing, negative or unreadable one is null, which adds nothing to
  // the sum but is counted as unknown.
  const unitPrice = item.price != null && Number(item.price) >= 0 ? Number(item.price) : null
  return {
    item,
    retailer:
      normaliseRetailerName(item.retailer_name, item.retailer_url || item.source_url) || 'Other / in-store',
    quantity,
    unitPrice,
    lineTotal: unitPrice === null ? null : unitPrice * quantity,
  }
}

const sumOf = (lines: readonly TripLine[]) => ({
  knownTotal: lines.reduce((sum, { lineTotal }) => sum + (lineTotal ?? 0), 0),
  unknownPriceCount: lines.filter(({ unitPrice }) => unitPrice === null).length,
})
