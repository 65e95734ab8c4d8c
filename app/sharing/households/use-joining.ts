import { useQuery } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { setActiveHouseholdId } from '~/app/planning/households/active-household'
import { mailedInvitation } from '../invitations/pending-invitations'

const server = () => import('./join-links.functions')

/** Looks at an invitation, and takes it once for whoever has an account. */
export function useJoining(token: string) {
  const { loading, isPermanent } = useAuth()
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: ['household-invitation', token, isPermanent],
    queryFn: async () => {
      const { inspectHouseholdJoinInvite, findHouseholdInviter } = await server()
      return {
        ...(await inspectHouseholdJoinInvite({ data: { token } })),
        askedBy:
          isPermanent && mailedInvitation.is(token) && (await findHouseholdInviter({ data: { token } })),
      }
    },
    enabled: !loading,
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  const [failure, setFailure] = useState<JoiningFailure | null>(null)
  const [isJoining, setJoining] = useState(false)

  const open = async () => {
    setJoining(true)
    const failure = await join(token)
    // It goes on until the browser has left the page.
    if (!failure) return
    setFailure(failure)
    setJoining(false)
  }
  // One that was used may be this account's own: its answer got lost, and the page was opened again.
  const opensItself =
    isPermanent && (data?.status === 'valid' || data?.status === 'used') && !data.askedBy && !failure
  useEffect(() => {
    if (opensItself && !isJoining) void open()
  })

  return {
    isChecking: loading || isFetching,
    isPermanent,
    invitation: isError ? undefined : data,
    checkAgain: () => refetch(),
    isJoining: isJoining || opensItself,
    failure,
    open,
  }
}

interface JoiningFailure {
  /** Why the server refused. Missing when nobody knows what became of it. */
  code?: string
  error: string
}

const unopened = 'This household invitation could not be opened.'

/** Opens the household, or answers why not. */
async function join(token: string): Promise<JoiningFailure | null> {
  try {
    const { redeemHouseholdJoinInvite } = await server()
    const { ok, householdId, code = 'invalid', error } = await redeemHouseholdJoinInvite({ data: { token } })
    if (!ok || !householdId) return { code, error: error ?? unopened }
    setActiveHouseholdId(householdId)
    location.replace('/household')
    return null
  } catch (error) {
    return { error: describeRecoveryAction(error, unopened, { mayHaveSaved: true }) }
  }
}
