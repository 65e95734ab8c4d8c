import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { refused } from '~/app/core/backend/refused'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { planPagePath } from '../plan-address'

const server = () => import('../shared-plans.functions')

/** Looks at an invitation to a plan. Nobody joins before they say so. */
export function usePlanInvitation(token: string) {
  const { loading, isPermanent } = useAuth()
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: ['plan-invitation', token],
    queryFn: async () => (await server()).inspectPlanCollaborationInvite({ data: { token } }),
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  const [isJoining, setJoining] = useState(false)
  const [failure, setFailure] = useState<Failure | null>(null)

  async function join() {
    if (isJoining || !isPermanent) return
    setJoining(true)
    setFailure(null)
    const failure = await open(token)
    // It goes on until the browser has left the page.
    if (!failure) return
    setFailure(failure)
    setJoining(false)
  }

  // One that was used may be this account's own: they have joined, and open the link again.
  const isReturning = isPermanent && data?.status === 'used'
  const isTried = useRef(false)
  useEffect(() => {
    if (!isReturning || isTried.current) return
    isTried.current = true
    void join()
  })

  return {
    isChecking: loading || isFetching || (isReturning && !failure),
    isPermanent,
    invitation: isError ? undefined : data,
    checkAgain: () => refetch(),
    isJoining,
    failure,
    join,
  }
}

interface Failure {
  error: string
  /** The address of another account was invited. */
  isForOther?: boolean
}

/** Joins and opens the plan, or answers why not. */
async function open(token: string): Promise<Failure | null> {
  try {
    const { redeemPlanCollaborationInvite } = await server()
    const {
      ok,
      householdId,
      planKind,
      scopeId = null,
      error,
      code,
    } = await redeemPlanCollaborationInvite({
      data: { token },
    })
    if (code === 'email_mismatch' && error) return { error, isForOther: true }
    if (!ok || !householdId || !planKind) {
      throw refused(error || 'This invitation is no longer available.')
    }
    location.replace(planPagePath({ householdId, planKind, scopeId }))
    return null
  } catch (error) {
    return { error: describeRecoveryAction(error, "Couldn't join that shared plan.", { mayHaveSaved: true }) }
  }
}
