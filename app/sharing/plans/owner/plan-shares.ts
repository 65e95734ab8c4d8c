import { queryOptions } from '@tanstack/react-query'
import type { SharingOutcome } from '../../access/share-access'
import type { PlanAddress, PlanPermission } from '../plan-address'

/** Somebody whose gifts a share of the plan can show. */
export interface PlanSharePerson {
  id: string
  name: string
  is_kept_secret: boolean
  /** They may be on the list again, as somebody else of that name. */
  archived?: boolean
}

/** What a share lets somebody do, and whose gifts it shows them. */
export interface PlanAccess {
  permissionLevel: PlanPermission
  roomIds: string[]
  /** The one of them who they are themselves: their own gifts stay a surprise. */
  recipientBlindRoomId: string | null
}

/** What somebody has already, or was offered. */
export interface GivenAccess extends Omit<PlanAccess, 'recipientBlindRoomId'> {
  id: string
  /** Everybody whose gifts they may not know of, whether included or not. */
  keptSecret: PlanSharePerson[]
}

export interface PlanCollaborator extends GivenAccess {
  label: string
}

export interface PendingPlanInvite extends GivenAccess {
  email: string
}

export interface PlanShareAccess {
  active: PlanCollaborator[]
  pending: PendingPlanInvite[]
}

export interface PlanShareLink extends SharingOutcome {
  shareUrl?: string
}

const server = () => import('./plan-shares.functions')

/** Everybody I could include in a plan of mine, and everybody who has access to it. */
export const planSharingQuery = (address: PlanAddress, enabled: boolean) =>
  queryOptions({
    queryKey: ['plan-sharing', address],
    enabled,
    queryFn: async () => {
      const { listPlanShareAccess, listPlanSharePeople } = await server()
      const [people, access] = await Promise.all([
        listPlanSharePeople({ data: address }),
        listPlanShareAccess({ data: address }),
      ])
      return { people, ...access }
    },
    staleTime: 0,
    retry: false,
  })
