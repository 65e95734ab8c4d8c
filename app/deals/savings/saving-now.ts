import type { PriceWatch } from '~/app/planning/price-watches/price-watch'
import { normaliseRetailerAvoidances, retailerAvoidanceKey } from './shopping-preferences'

type Avoidances = readonly string[]

export function isRetailerAvoided(retailer: string | null, avoidances: Avoidances) {
  const key = retailerAvoidanceKey(retailer)
  return !!key && normaliseRetailerAvoidances(avoidances).some((entry) => retailerAvoidanceKey(entry) === key)
}

/** The watched gifts that cost less today than when the watch began, and are still to buy. The most saved is first. */
export const selectSavingNow = (watches: readonly PriceWatch[], avoidances: Avoidances) =>
  watches
    .filter((watch) => isSavingNow(watch, avoidances))
    .sort(
      (a, b) =>
        Number(b.difference) - Number(a.difference) ||
        Date.parse(b.createdAt) - Date.parse(a.createdAt) ||
        (a.itemId < b.itemId ? -1 : 1),
    )

const isSavingNow = (watch: PriceWatch, avoidances: Avoidances) =>
  watch.itemStatus !== 'bought' &&
  watch.currentFreshness === 'fresh' &&
  watch.movement === 'lower' &&
  watch.currentPrice !== null &&
  Number(watch.difference) > 0 &&
  !isRetailerAvoided(watch.retailerName, avoidances)

/** Who a watched gift is for, in which plan, and from where. */
export const watchContextLine = (watch: PriceWatch) =>
  [watch.recipientNames.join(', '), watchOccasionLabel(watch), watch.retailerName].filter(Boolean).join(' · ')

function watchOccasionLabel({ occasion, occasionName, occasionYear }: PriceWatch) {
  const name = occasionName || occasionNames[occasion]
  return occasionYear ? `${name} ${occasionYear}` : name
}

const occasionNames = { christmas: 'Christmas', birthday: 'Birthday', custom: 'Occasion' }
