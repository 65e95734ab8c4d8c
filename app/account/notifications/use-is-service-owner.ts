import { useQuery } from '@tanstack/react-query'

/** Whether this account runs the service. Until the server has said so, it doesn't. */
export function useIsServiceOwner(userId: string | undefined) {
  const { data } = useQuery({
    queryKey: ['owner-access', userId],
    queryFn: async () => (await import('./owner-access.functions')).checkOwnerAccess(),
    enabled: !!userId,
    staleTime: Number.POSITIVE_INFINITY,
    retry: false,
  })
  return data?.owner === true
}
