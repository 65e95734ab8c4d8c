import { queryOptions, skipToken, useQuery } from '@tanstack/react-query'
import { useAuth } from '~/app/auth/use-auth'
import type { OffersAnswer } from './affiliate-offer'

const quarterly = { staleTime: 15 * 60 * 1_000, retry: 1, refetchOnWindowFocus: true } as const

/** All current offers. Not enabled, it only reads what is known already. */
export function useCurrentAwinOffers({ enabled = true } = {}) {
  const userId = useAuth().user?.id
  return useQuery({
    ...queryOptions<OffersAnswer>({
      queryKey: ['awin-active-offers', userId],
      queryFn: userId ? async () => (await import('./offers.functions')).getCurrentAwinOffers() : skipToken,
      ...quarterly,
    }),
    enabled: enabled && !!userId,
  })
}

/** The current offers of one shop. */
export function useAwinShopOffers(advertiserId: string | null) {
  const userId = useAuth().user?.id
  return useQuery<OffersAnswer>({
    queryKey: ['awin-shop-offers', userId, advertiserId],
    queryFn:
      userId && advertiserId
        ? async () => (await import('./offers.functions')).getAwinShopOffers({ data: { advertiserId } })
        : skipToken,
    ...quarterly,
  })
}
