import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'

const server = () => import('../wishlist-sharing.functions')

/** Looks at an invitation, and takes it once for whoever has an account. */
export function useWishlistInvitation(token: string) {
  const { loading, isPermanent } = useAuth()
  const { data, isError, isFetching, refetch } = useQuery({
    queryKey: ['wishlist-invitation', token],
    queryFn: async () => (await server()).inspectPersonalWishlistInvite({ data: { token } }),
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  const [failure, setFailure] = useState<string | null>(null)
  const isTried = useRef(false)

  const redeem = async () => {
    isTried.current = true
    setFailure(null)
    setFailure(await open(token))
  }
  // Not left to the inspection: it may fail, or tell that this account has used the invitation before.
  useEffect(() => {
    if (!loading && isPermanent && !isTried.current) void redeem()
  })

  return {
    isChecking: loading || isFetching,
    isPermanent,
    invitation: isError ? undefined : data,
    checkAgain: () => refetch(),
    failure,
    redeem,
  }
}

/** Opens the wishlist, or answers why not. */
async function open(token: string) {
  try {
    const { redeemPersonalWishlistInvite } = await server()
    const { ok, ownerUserId, error } = await redeemPersonalWishlistInvite({ data: { token } })
    if (!ok || !ownerUserId) return error || 'This sharing link could not be opened.'
    location.replace(`/shared-wishlist/${ownerUserId}`)
    return null
  } catch {
    return "We couldn't open this invitation just now. Check your connection and try again."
  }
}
