import { hashKey, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { filterCurrentOffers } from '../rules/current-offers'
import type { OfferWish } from './find-offers'

interface Source {
  /** Whose offers these are, and of which shop. */
  key: unknown[]
  /** When they were read. */
  version: number
  offers: AffiliateOffer[]
}

/** The current offers that fit a wish, in its order. While new ones are looked for, those before stay. */
export function useFoundOffers({ key, version, offers }: Source, wish: OfferWish, now: number) {
  const { data, isPlaceholderData } = useQuery({
    queryKey: ['found-offers', key, version, wish],
    queryFn: async ({ signal }) => (await import('./find-offers')).findOffers(offers, wish, signal),
    placeholderData: (before, query) =>
      hashKey([query?.queryKey[1]]) === hashKey([key]) ? before : undefined,
    structuralSharing: false,
    staleTime: Number.POSITIVE_INFINITY,
    networkMode: 'always',
    // Only the code for it can be missing, until the network brings it.
    retry: true,
  })
  const found = useMemo(() => data && filterCurrentOffers(data, now), [data, now])
  return { found, isLooking: isPlaceholderData }
}
