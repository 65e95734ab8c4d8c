import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { type PlanAddress, planPageParams } from '../plan-address'

/** Tells the owner that collaborators suggested gifts: those wait in the shared plan, which owners seldom open. */
export function WaitingSuggestions({ address }: { address: PlanAddress }) {
  const { data: count = 0 } = useQuery({
    queryKey: ['plan-suggestions', address],
    queryFn: async () => (await import('../gift-edits')).fetchPlanGiftSuggestions(address),
    select: ({ length }) => length,
  })
  if (count === 0) return null
  return (
    <Link
      to="/shared-plan/$householdId/$planKind/$scopeKey"
      params={planPageParams(address)}
      className="text-link text-small"
    >
      {count} {count === 1 ? 'suggestion' : 'suggestions'} to review
    </Link>
  )
}
