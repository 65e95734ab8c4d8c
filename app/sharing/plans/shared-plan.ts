import { queryOptions, skipToken } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import type { ItemStatus } from '~/app/planning/records'
import type { SharingOutcome } from '../access/share-access'
import { watched } from '../access/watched'
import { namedPlan, type PlanAddress, type PlanPermission, planPageParams } from './plan-address'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_plan_collaboration_context: {
      permission_level: PlanPermission
      is_owner: boolean
      is_household_member: boolean
      can_shop: boolean
      can_edit_gifts: boolean
      can_full_access: boolean
    } | null
  }
}

/** A plan of another household, in a list of those I may open. */
export interface PlanCollaborationSummary extends PlanAddress {
  id: string
  title: string
  permissionLevel: PlanPermission
}

/** A shared plan as I may see it. */
export interface SharedPlanSnapshot extends PlanAddress {
  title: string
  permissionLevel: PlanPermission
  plannedTotal: number | null
  actualTotal: number | null
  gifts: SharedPlanGift[]
}

export interface SharedPlanGift {
  id: string
  name: string
  image: string | null
  recipientNames: string[]
  recipientIds: string[]
  giftType: string | null
  retailerName: string | null
  retailerUrl: string | null
  status: ItemStatus
  /** Of one piece, like the price paid. */
  plannedPrice: number | null
  actualPrice: number | null
  quantity: number
  canSeeFinancials: boolean
  wrapped: boolean
  noWrappingNeeded: boolean
  ordered: boolean
  delivered: boolean
  /** Like the day to return it by, told to those who shop along. */
  storageLocation: string | null
  returnBy: string | null
  returnResolved: boolean
  /** Its day is over, and I take it back to the shop. */
  isOnlyToReturn: boolean
}

export interface SharedPlanAnswer extends SharingOutcome {
  /** By which it is told later whether the plan is still so. */
  version?: string
  snapshot?: SharedPlanSnapshot
}

/** How I stand in a plan. */
interface PlanCollaborationContext {
  permissionLevel: PlanPermission
  isOwner: boolean
  isHouseholdMember: boolean
  canShop: boolean
  canEditGifts: boolean
  canFullAccess: boolean
}

/** By what a returning reader notices changes that no gift shows. */
export interface SharedPlanAwarenessContext extends SharingOutcome {
  occasionDate?: string | null
  collaborationSignature?: string | null
}

const server = () => import('./shared-plans.functions')

/** The plans that others share with me, those shared last first. */
export const planCollaborationsQuery = (enabled = true) =>
  queryOptions({
    queryKey: ['my-plan-collaborations'],
    enabled,
    queryFn: async () => (await server()).listMyPlanCollaborations(),
    staleTime: 30_000,
    refetchOnWindowFocus: true,
    refetchOnReconnect: true,
  })

export const sharedPlanKey = (address: PlanAddress) => [
  'shared-plan-snapshot',
  ...Object.values(planPageParams(address)),
]

/** Reads nothing without an address. */
export const sharedPlanQuery = (address: PlanAddress | null) =>
  queryOptions({
    queryKey: address ? sharedPlanKey(address) : ['shared-plan-snapshot'],
    queryFn: address ? async () => (await server()).getSharedPlanSnapshot({ data: address }) : skipToken,
    ...watched,
    // `sharedPlanVersionQuery` tells of changes, but photos have their addresses for ten minutes only.
    refetchInterval: 300_000,
  })

export const planCollaborationContextQuery = (address: PlanAddress | null) =>
  queryOptions({
    queryKey: [
      'plan-collaboration-context',
      address?.householdId ?? 'none',
      address?.planKind ?? 'christmas',
      address?.scopeId ?? 'none',
    ],
    queryFn: address ? () => fetchPlanCollaborationContext(address) : skipToken,
    staleTime: 15_000,
    refetchOnWindowFocus: true,
    refetchOnReconnect: true,
  })

async function fetchPlanCollaborationContext(address: PlanAddress): Promise<PlanCollaborationContext> {
  const mine = await call('get_plan_collaboration_context', namedPlan(address))
  if (!mine) throw new Error('Collaboration access is unavailable.')
  return {
    permissionLevel: mine.permission_level,
    isOwner: mine.is_owner,
    isHouseholdMember: mine.is_household_member,
    canShop: mine.can_shop,
    canEditGifts: mine.can_edit_gifts,
    canFullAccess: mine.can_full_access,
  }
}
