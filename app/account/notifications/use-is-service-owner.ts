import { useQuery } from '@tanstack/react-query'
import { checkOwnerAccess } from './owner-access.functions'

/** Whether this account runs the service. Until the server has said so, it doesn't. */
export function useIsServiceOwner(userId: string | undefined) {
  const { data } = useQuery({
    queryKey: ['owner-access', userId],
    queryFn: () => checkOwnerAccess(),
    enabled: !!userId,
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  })
  return data?.owner === true
}
