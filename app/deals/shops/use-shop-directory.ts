import { keepPreviousData, skipToken, useQuery } from '@tanstack/react-query'
import { useDeferredValue, useMemo } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { inSlices } from '~/app/core/in-slices'
import { isMissing } from '~/app/core/network/is-missing'
import { giftFeedQuery, joinedShopsQuery } from '~/app/discovery/catalogue/catalogue-queries'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { isFeaturedNoveltyShopActive } from '~/app/discovery/shops/featured-novelty-shop'
import { filterCurrentOffers } from '../offers/rules/current-offers'
import { useCurrentAwinOffers } from '../offers/use-offers'
import { buildShopDirectory, type SortedOffers } from './shop-directory'

/** The partnered shops with what they have at this moment. */
export function useShopDirectory(now: number) {
  const userId = useAuth().user?.id
  const current = useCurrentAwinOffers()
  const feed = useQuery(giftFeedQuery(userId))
  const joined = useQuery(joinedShopsQuery(userId)).data
  // Hundreds of shops are drawn little by little.
  const sorted = useDeferredValue(useSortedOffers(current.data?.offers, [userId, current.dataUpdatedAt]))
  const gifts = useDeferredValue(feed.data?.gifts)
  const shops = useMemo(() => {
    const current = sorted && { ...sorted, offers: filterCurrentOffers(sorted.offers, now) }
    return buildShopDirectory(gifts, current, now, joined)
  }, [gifts, sorted, now, joined])
  const lists = [current, feed]
  const isSorting = (!!current.data && !sorted) || gifts !== feed.data?.gifts
  return {
    shops,
    hasFailed: lists.some(isMissing),
    isLoading: isSorting || lists.some(({ isPending, isPaused }) => isPending && !isPaused),
    hasNoveltyShop: isFeaturedNoveltyShopActive(joined ?? [], now),
  }
}

/** The offers once it is known where each belongs, which takes a phone a while. */
function useSortedOffers(offers: AffiliateOffer[] | undefined, key: unknown[]) {
  return useQuery({
    queryKey: ['sorted-offers', ...key],
    queryFn: offers
      ? async ({ signal }): Promise<SortedOffers> => {
          const { shelvesOf } = await import('./offer-shelves')
          await inSlices(offers, shelvesOf, signal)
          return { offers, shelvesOf }
        }
      : skipToken,
    // Those from before stay until the new ones are sorted.
    placeholderData: keepPreviousData,
    structuralSharing: false,
    staleTime: Number.POSITIVE_INFINITY,
    networkMode: 'always',
    // Only the code for it can be missing, until the network brings it.
    retry: true,
  }).data
}
