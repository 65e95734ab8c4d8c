import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { onceForEach } from '~/app/core/once-for-each'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'

export const SEEN_OFFERS_EVENT = 'tov:awin-offers-seen'
const SEEN_OFFERS_LIMIT = 1_200

const nameFor = (userId: string) => `tovera:awin-offers-seen:v1:${userId}`

/** The offers that somebody was shown on this device, the latest last. */
export function readSeenOfferIds(userId: string | undefined) {
  const kept = userId ? deviceStorage.readJson(nameFor(userId)) : null
  return Array.isArray(kept)
    ? kept.filter((id): id is string => typeof id === 'string').slice(-SEEN_OFFERS_LIMIT)
    : []
}

/** Of a list that is too long to be kept, the last ones count: `ids` name the newest offer last. */
export function hasUnseenOffers(userId: string | undefined, ids: string[]) {
  if (!userId || ids.length === 0) return false
  const seen = new Set(readSeenOfferIds(userId))
  return ids.slice(-SEEN_OFFERS_LIMIT).some((id) => !seen.has(id))
}

export function markOffersSeen(userId: string | undefined, ids: string[]) {
  if (!userId) return
  const shown = new Set(ids.slice(-SEEN_OFFERS_LIMIT))
  const earlier = readSeenOfferIds(userId)
  const seen = new Set([...earlier, ...shown])
  // Those that are gone make room first: an old offer that is still there would be news again.
  for (const id of earlier) {
    if (seen.size <= SEEN_OFFERS_LIMIT) break
    if (!shown.has(id)) seen.delete(id)
  }
  const isKept = deviceStorage.write(nameFor(userId), JSON.stringify([...seen]))
  if (isKept) window.dispatchEvent(new Event(SEEN_OFFERS_EVENT))
}

/** The ids of offers, those that were added last at the end. There may be too many to sort them on a phone. */
export const idsNewestLast = onceForEach((offers: AffiliateOffer[]) => {
  let last = ''
  for (const { addedAt } of offers) if (addedAt > last) last = addedAt
  const isNewest = ({ addedAt }: AffiliateOffer) => addedAt === last
  const others = offers.filter((offer) => !isNewest(offer))
  return [...others, ...offers.filter(isNewest)].map(({ id }) => id)
})
