import { useAuth } from '~/app/auth/use-auth'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { hasUnseenOffers, idsNewestLast, SEEN_OFFERS_EVENT } from './seen-offers'
import { useCurrentAwinOffers } from './use-offers'

/** Whether there are offers that somebody hasn't been shown yet, as far as they were read before. */
export function useUnseenOffers() {
  const userId = useAuth().user?.id
  const { data } = useCurrentAwinOffers({ enabled: false })
  const ids = data ? idsNewestLast(data.offers) : []
  return useDeviceSetting(() => hasUnseenOffers(userId, ids), SEEN_OFFERS_EVENT)
}
