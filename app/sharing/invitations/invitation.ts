import type { PlanPermission } from '../plans/plan-address'

/** What an invitation's link says to whoever opens it. */
export type InvitationStatus = 'valid' | 'expired' | 'used' | 'invalid'

export interface InvitationInspection {
  status: InvitationStatus
  expiresAt?: string
}

/** What an invitation to a plan says as long as it can be taken. */
export interface PlanInvitation extends InvitationInspection {
  planTitle?: string
  inviterLabel?: string
  permissionLevel?: PlanPermission
}

/** What came of taking an invitation to a household. */
export interface HouseholdRedemption {
  ok: boolean
  householdId?: string
  code?: string
  error?: string
}

/** Why an invitation to a household can't be opened. */
export function joinInviteStatusMessage(status: string) {
  if (status === 'expired')
    return 'This invitation has expired. Ask the household owner to create a fresh Join household link.'
  if (status === 'used')
    return 'This one-time invitation has already been used. Ask the household owner for a fresh link if needed.'
  return 'This invitation is not valid. Check the link or ask the household owner to create a new one.'
}
