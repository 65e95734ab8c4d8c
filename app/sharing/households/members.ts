/*
 * Reads, invites and removes the people of a household for the browser. Creating a link goes
 * through a server function, whose answer is checked and turned into a `HouseholdJoinLink` with a
 * full address. Reading and removing go straight to the backend helpers.
 */
import { queryOptions, skipToken } from '@tanstack/react-query'
import { call, readRows } from '~/app/core/backend/data'
import { refused } from '~/app/core/backend/refused'
import { getPublicAppOrigin } from '~/app/core/navigation/public-origin'
import { trackEvent } from '~/app/core/telemetry/analytics/track-event'
import { planningQueryKeys } from '~/app/planning/planning-query-keys'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    remove_household_member: unknown
  }
}

/** A private link that makes one person a co-planner. */
export interface HouseholdJoinLink {
  memberId: string
  email: string
  token: string
  expiresAt: string
  joinUrl: string
  /** The people that stay hidden from whoever is invited. */
  keptFrom: string[]
}

/** Everybody who plans in a household or is invited to, the first first. */
export const householdMembersQuery = (householdId: string | null | undefined) =>
  queryOptions({
    queryKey: planningQueryKeys.members(householdId),
    queryFn: householdId
      ? () =>
          readRows('household_members', {
            where: { household_id: householdId },
            order: [{ by: 'created_at' }, { by: 'id' }],
          })
      : skipToken,
  })

export const normaliseInviteEmail = (email: string) => email.trim().toLowerCase()

export async function createHouseholdJoinLink(
  householdId: string,
  email: string,
): Promise<HouseholdJoinLink> {
  // Loaded when a link is made, not along with the member list.
  const { createHouseholdJoinInvite } = await import('./join-links.functions')
  const {
    ok,
    token,
    expiresAt,
    memberId,
    keptFrom = [],
    error,
  } = await createHouseholdJoinInvite({
    data: { householdId, email },
  })
  // An answer lacking any of these counts as a failure, so no link is built around `undefined`.
  if (!ok || !token || !expiresAt || !memberId) {
    throw refused(error || "Couldn't create the household join link.")
  }
  // Not awaited: the link doesn't wait for the tracking.
  void trackEvent({ eventName: 'household_invite_sent', householdId, context: 'household_planning' })
  // The path has to match the route `/join-household/$token` that the join page reads.
  const joinUrl = `${getPublicAppOrigin()}/join-household/${encodeURIComponent(token)}`
  return { memberId, email: normaliseInviteEmail(email), token, expiresAt, joinUrl, keptFrom }
}

export const removeHouseholdMember = (householdId: string, memberId: string) =>
  call('remove_household_member', { _household_id: householdId, _member_id: memberId })
