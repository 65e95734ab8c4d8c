import { useQuery, useQueryClient } from '@tanstack/react-query'
import { householdGiftClaimsKey } from '~/app/planning/claims/household-gift-claims'
import {
  purchaseAttributionQuery,
  responsibilityPeopleQuery,
  sharedPlanResponsibilitiesQuery,
} from '../gift-tasks'
import { type PlanAddress, planPermissionRank } from '../plan-address'
import { type SharedPlanSnapshot, sharedPlanQuery } from '../shared-plan'

/** What belongs to a shared plan besides its gifts, for those who shop along; and how to read all of it again. */
export function useSharedPlan(address: PlanAddress, { permissionLevel }: SharedPlanSnapshot) {
  const queryClient = useQueryClient()
  const takesPart = planPermissionRank(permissionLevel) >= 2
  const shared = takesPart ? address : null
  // Its data comes with the page. Taking only this, the page isn't drawn again each time it is asked for.
  const { refetch: readPlan } = useQuery(sharedPlanQuery(address))
  const tasks = useQuery(sharedPlanResponsibilitiesQuery(shared?.householdId ?? null))
  const people = useQuery(responsibilityPeopleQuery(shared))
  const purchases = useQuery(purchaseAttributionQuery(shared?.householdId ?? null))

  return {
    /** Undefined while they load, null for those who may not see them. */
    responsibilities: takesPart ? tasks.data : null,
    people: (takesPart && people.data) || [],
    purchases: takesPart ? purchases.data : undefined,
    refreshTasks: () => tasks.refetch(orThrow),
    refreshSharedPlan: () =>
      Promise.all([
        readPlan(orThrow),
        ...(takesPart ? [tasks, people, purchases].map(({ refetch }) => refetch(orThrow)) : []),
        queryClient.invalidateQueries({ queryKey: householdGiftClaimsKey(address.householdId) }),
      ]),
    async readGiftAgain(giftId: string) {
      const { data } = await readPlan(orThrow)
      const gift = data?.snapshot?.gifts.find(({ id }) => id === giftId)
      if (!gift) throw new Error('The gift is no longer available.')
      return gift
    },
  }
}

const orThrow = { throwOnError: true }
