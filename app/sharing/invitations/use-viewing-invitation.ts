import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import type { SharingOutcome } from '../access/share-access'
import type { InvitationInspection } from './invitation'

/** A link to something shared read-only: a wishlist or an occasion. */
export interface ViewingInvitation {
  token: string
  inspect: () => Promise<InvitationInspection>
  /** Takes it, and answers the page that it opens. */
  redeem: () => Promise<SharingOutcome & { path?: string }>
}

/** Looks at an invitation, and takes it once for whoever has an account. */
export function useViewingInvitation({ token, inspect, redeem }: ViewingInvitation) {
  const { loading, isPermanent } = useAuth()
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: ['viewing-invitation', token],
    queryFn: inspect,
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  const [failure, setFailure] = useState<string | null>(null)
  const isTried = useRef(false)

  const open = async () => {
    isTried.current = true
    setFailure(null)
    setFailure(await openWith(redeem))
  }
  // Not left to the inspection: it may fail, or tell that this account has used the invitation before.
  useEffect(() => {
    if (!loading && isPermanent && !isTried.current) void open()
  })

  return {
    isChecking: loading || isFetching,
    isPermanent,
    invitation: isError ? undefined : data,
    checkAgain: () => refetch(),
    failure,
    open,
  }
}

/** Goes to what is shared, or answers why not. */
async function openWith(redeem: ViewingInvitation['redeem']) {
  try {
    const { ok, path, error } = await redeem()
    if (!ok || !path) return error || 'This sharing link could not be opened.'
    location.replace(path)
    return null
  } catch {
    return "We couldn't open this invitation just now. Check your connection and try again."
  }
}
