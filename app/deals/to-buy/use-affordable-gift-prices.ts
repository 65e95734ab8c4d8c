import { keepPreviousData, useQuery } from '@tanstack/react-query'
import { useMemo } from 'react'
import type { Item } from '~/app/planning/records'

/** The latest checked prices of those gifts that are still to buy, asked for in one go. */
export function useAffordableGiftPrices(gifts: readonly Item[]) {
  const itemIds = useMemo(
    () => [...new Set(gifts.filter(({ status }) => status === 'need_to_get').map(({ id }) => id))].sort(),
    [gifts],
  )
  return useQuery({
    queryKey: ['affordable-next-step-prices', ...itemIds],
    queryFn: async () => {
      const { getFreshVerifiedGiftPrices } = await import(
        '~/app/planning/price-watches/price-watches.functions'
      )
      return getFreshVerifiedGiftPrices({ data: { itemIds } })
    },
    enabled: itemIds.length > 0,
    staleTime: 300_000,
    // One gift fewer doesn't change what the others cost, nor their order.
    placeholderData: keepPreviousData,
  })
}
