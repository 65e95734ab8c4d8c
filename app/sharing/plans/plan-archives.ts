/*
 * Describes shared plans that have ended, and the queries that read them: one for a household's
 * list, one for a single snapshot found by its archive key. Both load their server functions on
 * demand and share the same rules for staying fresh.
 */
import { queryOptions } from '@tanstack/react-query'
import type { ItemStatus } from '~/app/planning/records'
import type { SharingOutcome } from '../access/share-access'
import type { PlanPermission } from './plan-address'

/** A plan that ended while it was shared with me. */
export interface SharedPlanArchiveSummary {
  archiveKey: string
  title: string
  archivedAt: string
  permissionLevel: PlanPermission
}

/** What it showed me then. */
export interface SharedPlanArchiveSnapshot {
  title: string
  permissionLevel: PlanPermission
  /**
   * Null means that there is no sum to show, which differs from a sum of zero.
   */
  plannedTotal: number | null
  actualTotal: number | null
  gifts: SharedPlanArchiveGift[]
}

export interface SharedPlanArchiveGift {
  id: string
  name: string
  recipientNames: string[]
  status: ItemStatus
  /** Of one piece, like the price paid. */
  plannedPrice: number | null
  actualPrice: number | null
  quantity: number
  retailerName: string
  wrapped: boolean
  returnResolved: boolean
}

/**
 * The snapshot is optional, so check for it before use, as a refusal comes without one.
 */
export interface SharedPlanArchiveAnswer extends SharingOutcome {
  snapshot?: SharedPlanArchiveSnapshot
}

const server = () => import('./shared-plans.functions')

/**
 * Returning to the window after 10 seconds reads nothing; after 40 seconds the data is stale and
 * is read again.
 */
const fresh = { staleTime: 30_000, refetchOnWindowFocus: true, refetchOnReconnect: true }

export const sharedPlanArchivesQuery = (householdId: string, enabled = true) =>
  queryOptions({
    queryKey: ['my-shared-plan-archives', householdId],
    enabled,
    queryFn: async () => (await server()).listMySharedPlanArchives({ data: { householdId } }),
    ...fresh,
  })

export const sharedPlanArchiveQuery = (householdId: string, archiveKey: string, enabled = true) =>
  queryOptions({
    queryKey: ['shared-plan-archive', householdId, archiveKey],
    enabled,
    queryFn: async () => (await server()).getSharedPlanArchiveSnapshot({ data: { householdId, archiveKey } }),
    ...fresh,
  })
