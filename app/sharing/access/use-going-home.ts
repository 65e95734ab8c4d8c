import { type QueryKey, useQueryClient } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'

/**
 * Goes home from something shared that somebody has just left, and forgets what was known of it. Without a new page
 * load, in which nobody would see the good news.
 */
export function useGoingHome() {
  const queryClient = useQueryClient()
  const navigate = useNavigate()
  return async (leftId: string, list: QueryKey) => {
    await navigate({ to: '/all-plans', replace: true }).catch(() => location.replace('/all-plans'))
    queryClient.removeQueries({ predicate: ({ queryKey }) => queryKey.includes(leftId) })
    await queryClient.invalidateQueries({ queryKey: list })
  }
}
