/*
 * Reads and changes the list of retailers somebody avoids. The query cache holds the list. Every
 * change sends the whole new list together with the one it was made from, then puts the server's
 * answer into the cache, so the page shows what was stored and not what was asked for. Adding and
 * removing both pass through the same save, inside a wrapper that tells of success or failure.
 */
import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query'
import { refused } from '~/app/core/backend/refused'
import { isMissing } from '~/app/core/network/is-missing'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { isRetailerAvoided } from './saving-now'
import { retailerAvoidanceKey } from './shopping-preferences'

/**
 * The module is loaded on the first call, and later calls reuse it.
 */
const server = () => import('./shopping-preferences.functions')

const preferencesQuery = queryOptions({
  queryKey: ['shopping-preferences'],
  queryFn: async () => (await server()).getShoppingPreferences(),
})

export type Preferences = ReturnType<typeof useShoppingPreferences>

/** The shops that somebody doesn't like to buy from, and how to change that. One change is saved at a time. */
export function useShoppingPreferences() {
  const queryClient = useQueryClient()
  const query = useQuery(preferencesQuery)
  // Empty also while loading or after a failed read, so isLoading and isUnknown have to be looked
  // at before this counts as "nobody avoided".
  const avoidances = query.data?.retailerAvoidances ?? []
  const [isSaving, once] = useOnce()

  async function save(retailerAvoidances: string[]) {
    const { saveShoppingPreferences } = await server()
    const stored = await saveShoppingPreferences({ data: { retailerAvoidances, before: avoidances } })
    // A list that was asked for before may still be on its way.
    await queryClient.cancelQueries(preferencesQuery)
    queryClient.setQueryData(preferencesQuery.queryKey, stored)
    return stored.retailerAvoidances
  }

  // The work returns the sentence for the success toast. Whatever it throws ends in the failure
  // notice.
  const run = (work: () => Promise<string>) =>
    once(async () => {
      try {
        toast.success(await work())
      } catch (error) {
        tellFailedChange("Couldn't save that shopping preference", error)
        // It may have been saved all the same.
        void queryClient.invalidateQueries(preferencesQuery)
      }
    })

  return {
    isLoading: query.isLoading,
    /** They couldn't be read. */
    isUnknown: isMissing(query),
    retry: () => query.refetch(),
    avoidances,
    isSaving,
    avoid: (retailer: string) =>
      run(async () => {
        const stored = await save([...avoidances, retailer])
        // The stored list can come back without the new retailer. That counts as a failure, though
        // the cache already holds the answer.
        if (!isRetailerAvoided(retailer, stored)) throw refused(fullList)
        return `${retailer} won't appear in Saving now`
      }),
    shopAgain: (retailer: string) =>
      run(async () => {
        const key = retailerAvoidanceKey(retailer)
        // Compared by key, so each entry that shares the retailer's key goes, however it is
        // spelled.
        await save(avoidances.filter((entry) => retailerAvoidanceKey(entry) !== key))
        return `${retailer} can appear in Saving now again`
      }),
  }
}

const fullList = 'Your list is full. Allow a retailer again to make room for another.'
