import { queryOptions, skipToken } from '@tanstack/react-query'

const rarely = { staleTime: 30 * 60 * 1_000, retry: 1 }

/** The shops whose gifts are in the catalogue. */
export const joinedShopsQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ['joined-catalogue-shops', userId],
    queryFn: userId
      ? async () => (await import('./catalogue.functions')).getCatalogueShopOptions()
      : skipToken,
    ...rarely,
  })

/** The best gifts of every shop. */
export const giftFeedQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ['christmas-gift-feed', userId],
    queryFn: userId ? async () => (await import('./catalogue.functions')).getChristmasGiftFeed() : skipToken,
    ...rarely,
  })
