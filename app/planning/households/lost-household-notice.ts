import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'
import { call } from '~/app/core/backend/data'
import { toast } from '~/app/ui/notices/toast'
import { type PlanningSpace, planningSpaceQuery } from './planning-space'

/** Without a word, a co-planner would take their own empty list for that of the household, with everything deleted. */
export function LostHouseholdNotice() {
  const queryClient = useQueryClient()
  const { data: space } = useQuery(planningSpaceQuery)
  const isUntold = !!space?.hasLostHousehold
  const isAtHome = space?.currentRole === 'owner'
  useEffect(() => {
    if (!isUntold) return
    tell(isAtHome, () => {
      queryClient.setQueryData<PlanningSpace>(
        planningSpaceQuery.queryKey,
        (space) => space && { ...space, hasLostHousehold: false },
      )
      // They are told again if this gets lost.
      call('know_lost_household', {}).catch(() => {})
    })
  }, [isUntold, isAtHome, queryClient])
  return null
}

/** It stays until it is read: the phone may lie on the table, and an empty list asks for a first person. */
function tell(isAtHome: boolean, onRead: () => void) {
  toast.info("You don't plan in the shared household any more", {
    id: 'lost-household',
    description: `Its owner deleted it or removed you from it.${isAtHome ? ' Here is your own planner.' : ''}`,
    duration: Number.POSITIVE_INFINITY,
    action: { label: 'OK', onClick: onRead },
    onDismiss: onRead,
  })
}
