import { skipToken, useQuery } from '@tanstack/react-query'
import { useAuth } from '~/app/auth/use-auth'
import type { OffersAnswer } from '~/app/discovery/shops/affiliate-offer'

const quarterly = {
  staleTime: 15 * 60 * 1_000,
  retry: 1,
  refetchOnWindowFocus: true,
  // Comparing thousands of offers with those before takes longer than drawing anew.
  structuralSharing: false,
} as const

const load = async () => {
  const [functions, { readOfferLines }] = await Promise.all([
    import('./offers.functions'),
    import('./offer-lines'),
  ])
  return { ...functions, readOfferLines }
}

/** All current offers. Not enabled, it only reads what is known already. */
export function useCurrentAwinOffers({ enabled = true } = {}) {
  const userId = useAuth().user?.id
  return useQuery<OffersAnswer>({
    queryKey: ['awin-active-offers', userId],
    queryFn: userId
      ? async () => {
          const { getCurrentAwinOffers, readOfferLines } = await load()
          return readOfferLines(await getCurrentAwinOffers())
        }
      : skipToken,
    ...quarterly,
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
        ? async () => {
            const { getAwinShopOffers, readOfferLines } = await load()
            return readOfferLines(await getAwinShopOffers({ data: { advertiserId } }))
          }
        : skipToken,
    ...quarterly,
  })
}
