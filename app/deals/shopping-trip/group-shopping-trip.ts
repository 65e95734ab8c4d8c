import type { Item } from '~/app/planning/records'
import { normaliseRetailerName } from '~/app/planning/shops/retailer-name'

export type TripLine = ReturnType<typeof toLine>

export interface TripShop {
  retailer: string
  lines: TripLine[]
  knownTotal: number
  unknownPriceCount: number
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
  const groups = [...shops]
    .map(([retailer, lines]): TripShop => ({ retailer, lines, ...sumOf(lines) }))
    .sort((a, b) => b.lines.length - a.lines.length || a.retailer.localeCompare(b.retailer, 'en-GB'))
  const sum = sumOf(lines)
  return { lines, groups, ...sum, knownPriceCount: lines.length - sum.unknownPriceCount }
}

function toLine(item: Item) {
  const quantity =
    Number(item.quantity) > 0 && Number.isFinite(Number(item.quantity)) ? Number(item.quantity) : 1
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
