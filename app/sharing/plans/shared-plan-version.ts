import {
  type QueryClient,
  type QueryKey,
  queryOptions,
  replaceEqualDeep,
  skipToken,
} from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { watched } from '../access/watched'
import { sharedPlanResponsibilitiesQuery, type TaskVersions } from './gift-tasks'
import { namedPlan, type PlanAddress } from './plan-address'
import { sharedPlanKey, sharedPlanQuery } from './shared-plan'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_shared_plan_version: { plan: string; tasks: TaskVersions } | null
  }
}

/** Asks every half minute whether a shared plan is still as it was read, and if not reads it anew. */
export const sharedPlanVersionQuery = (address: PlanAddress | null) =>
  queryOptions({
    queryKey: ['shared-plan-version', ...(address ? sharedPlanKey(address) : [])],
    queryFn: address ? ({ client }) => followPlan(client, address) : skipToken,
    ...watched,
    retry: false,
  })

async function followPlan(client: QueryClient, address: PlanAddress) {
  const plan = sharedPlanQuery(address).queryKey
  const tasks = sharedPlanResponsibilitiesQuery(address.householdId).queryKey
  try {
    const version = await call('get_shared_plan_version', namedPlan(address))
    const isPlanOld = client.getQueryData(plan)?.version !== version?.plan
    const known = client.getQueryData(tasks)?.versions
    const areTasksOld = replaceEqualDeep(known, version?.tasks) !== known
    await Promise.all([readAgain(client, plan, isPlanOld), readAgain(client, tasks, areTasksOld)])
    return version
  } catch (error) {
    // The page says so where it shows the plan.
    await readAgain(client, plan, true)
    throw error
  }
}

/** What is still being read for the first time comes by itself. */
async function readAgain(client: QueryClient, queryKey: QueryKey, isOld: boolean) {
  const state = client.getQueryState(queryKey)
  if (state?.status === 'error' || (state?.status === 'success' && isOld))
    await client.invalidateQueries({ queryKey })
}
