/*
 * Holds the query options for reading prices and watches, and the refresh to call after a change.
 * The server functions are imported inside the query functions, so their module is loaded when a
 * query first runs.
 */
import { type QueryClient, queryOptions } from '@tanstack/react-query'
import { priceWatchKeys } from '../planning-query-keys'

const server = () => import('./price-watches.functions')

export const verifiedPriceQuery = (productUrl: string) =>
  queryOptions({
    queryKey: ['verified-product-price', productUrl],
    queryFn: async () => (await server()).checkVerifiedProductPrice({ data: { productUrl } }),
    staleTime: 300_000,
  })

export const priceWatchQuery = (itemId: string) =>
  queryOptions({
    queryKey: ['price-watch', itemId],
    queryFn: async () => (await server()).getPriceWatchState({ data: { itemId } }),
    staleTime: 60_000,
  })

/**
 * This one sets no staleTime, so the query client's default decides when the list is fetched
 * again.
 */
export const priceWatchListQuery = queryOptions({
  queryKey: ['price-watch-list'],
  queryFn: async () => (await server()).listPriceWatches(),
})

/** After its watch began or ended, or the gift was bought. */
export const refreshPriceWatch = (queryClient: QueryClient, itemId: string) =>
  Promise.all(priceWatchKeys(itemId).map((queryKey) => queryClient.invalidateQueries({ queryKey })))
