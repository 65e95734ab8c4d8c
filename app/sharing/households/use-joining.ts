import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { setActiveHouseholdId } from '~/app/planning/households/active-household'
import type { HouseholdRedemption } from '../invitations/invitation'
import { inspectHouseholdJoinInvite, redeemHouseholdJoinInvite } from './join-links.functions'

/** Looks at an invitation, and takes it once for whoever has an account. */
export function useJoining(token: string) {
  const { loading, isPermanent } = useAuth()
  const { data, isError } = useQuery({
    queryKey: ['household-invitation', token],
    queryFn: () => inspectHouseholdJoinInvite({ data: { token } }),
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  const invitation = isError ? ({ status: 'invalid' } as const) : data
  const [failure, setFailure] = useState<HouseholdRedemption | null>(null)
  const isTried = useRef(false)

  // One that was used may be this account's own: its answer got lost, and the page was opened again.
  const canJoin = isPermanent && (invitation?.status === 'valid' || invitation?.status === 'used')
  useEffect(() => {
    if (!canJoin || isTried.current) return
    isTried.current = true
    void join(token).then(setFailure)
  }, [canJoin, token])

  return { invitation: loading ? undefined : invitation, isJoining: canJoin && !failure, failure }
}

const unopened = 'This household invitation could not be opened.'

/** Opens the household, or answers why not. */
async function join(token: string): Promise<HouseholdRedemption | null> {
  try {
    const answer = await redeemHouseholdJoinInvite({ data: { token } })
    if (!answer.ok || !answer.householdId) {
      return { ok: false, code: answer.code ?? 'invalid', error: answer.error ?? unopened }
    }
    setActiveHouseholdId(answer.householdId)
    location.replace('/household')
    return null
  } catch (error) {
    return { ok: false, code: 'invalid', error: describeRecoveryAction(error, unopened) }
  }
}
