import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { type PlanAddress, planPageParams, suggestionsAnchor } from '../plan-address'

/** Tells the owner that collaborators suggested gifts: those wait in the shared plan, which owners seldom open. */
export function WaitingSuggestions({ address }: { address: PlanAddress }) {
  // Most people share no plan, so each is only asked about when there are any.
  const { data: suggestionsWait } = useQuery({
    ...planningSpaceQuery,
    select: (space) => space.suggestionsWait,
  })
  const { data: count = 0 } = useQuery({
    enabled: suggestionsWait === true,
    queryKey: ['plan-suggestions', address],
    queryFn: async () => (await import('../gift-edits')).fetchPlanGiftSuggestions(address),
    select: ({ length }) => length,
  })
  if (count === 0) return null
  return (
    <Link
      to="/shared-plan/$householdId/$planKind/$scopeKey"
      params={planPageParams(address)}
      hash={suggestionsAnchor}
      className="text-link text-small"
    >
      {count} {count === 1 ? 'suggestion' : 'suggestions'} to review
    </Link>
  )
}
