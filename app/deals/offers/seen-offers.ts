import { deviceStorage } from '~/app/core/device-storage/device-storage'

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

export function hasUnseenOffers(userId: string | undefined, ids: string[]) {
  if (!userId || ids.length === 0) return false
  const seen = new Set(readSeenOfferIds(userId))
  return ids.some((id) => !seen.has(id))
}

export function markOffersSeen(userId: string | undefined, ids: string[]) {
  if (!userId) return
  const seen = [...new Set([...readSeenOfferIds(userId), ...ids])].slice(-SEEN_OFFERS_LIMIT)
  const isKept = deviceStorage.write(nameFor(userId), JSON.stringify(seen))
  if (isKept) window.dispatchEvent(new Event(SEEN_OFFERS_EVENT))
}
