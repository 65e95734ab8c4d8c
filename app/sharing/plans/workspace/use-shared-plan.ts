import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useMemo } from 'react'
import { householdGiftClaimsKey } from '~/app/planning/claims/household-gift-claims'
import {
  purchaseAttributionQuery,
  type ResponsibilityPerson,
  responsibilityPeopleQuery,
  sharedPlanResponsibilitiesQuery,
} from '../gift-tasks'
import type { PlanAddress } from '../plan-address'
import { sharedPlanQuery } from '../shared-plan'

/** What belongs to a shared plan besides its gifts, for those who shop along; and how to read all of it again. */
export function useSharedPlan(address: PlanAddress, takesPart: boolean) {
  const queryClient = useQueryClient()
  const shared = takesPart ? address : null
  // Its data comes with the page. Taking only this, the page isn't drawn again each time it is asked for.
  const { refetch: readPlan } = useQuery(sharedPlanQuery(address))
  const { data: tasks, refetch: readTasks } = useQuery(
    sharedPlanResponsibilitiesQuery(shared?.householdId ?? null),
  )
  const { data: people, refetch: readPeople } = useQuery(responsibilityPeopleQuery(shared))
  const { data: purchases, refetch: readPurchases } = useQuery(
    purchaseAttributionQuery(shared?.householdId ?? null),
  )
  // They stay the same, so that a gift is drawn again only for its own sake.
  const refreshes = useMemo(
    () => ({
      refreshTasks: () => readTasks(orThrow),
      refreshSharedPlan: () =>
        Promise.all([
          readPlan(orThrow),
          ...(takesPart ? [readTasks, readPeople, readPurchases].map((read) => read(orThrow)) : []),
          queryClient.invalidateQueries({ queryKey: householdGiftClaimsKey(address.householdId) }),
        ]),
      async readGiftAgain(giftId: string) {
        const { data } = await readPlan(orThrow)
        const gift = data?.snapshot?.gifts.find(({ id }) => id === giftId)
        if (!gift) throw new Error('The gift is no longer available.')
        return gift
      },
    }),
    [readPlan, readTasks, readPeople, readPurchases, takesPart, queryClient, address.householdId],
  )

  return {
    /** Undefined while they load, null for those who may not see them. */
    responsibilities: takesPart ? tasks : null,
    people: (takesPart && people) || nobody,
    purchases: takesPart ? purchases : undefined,
    ...refreshes,
  }
}

const orThrow = { throwOnError: true }
const nobody: ResponsibilityPerson[] = []
