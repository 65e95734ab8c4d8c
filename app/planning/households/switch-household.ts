import type { QueryClient } from '@tanstack/react-query'
import { noConnection } from '~/app/core/backend/backend-error'
import { isOnline } from '~/app/core/network/is-online'
import { setActiveHouseholdId } from './active-household'
import { planningSpaceQuery } from './planning-space'

/** Opens another household in this tab. Nothing of the one before stays on the screen; if it fails, all of it does. */
export async function switchHousehold(queryClient: QueryClient, householdId: string) {
  if (!isOnline()) throw noConnection()
  const undo = setActiveHouseholdId(householdId)
  try {
    // One that is on its way may still be about the household before.
    await queryClient.cancelQueries({ queryKey: planningSpaceQuery.queryKey })
    await queryClient.fetchQuery({ ...planningSpaceQuery, staleTime: 0 })
  } catch (error) {
    undo()
    throw error
  }
  queryClient.removeQueries({ queryKey: ['planning'] })
}
