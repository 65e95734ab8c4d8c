/*
 * Lists up to three plans shared with the signed-in user, says how many more there are, and links
 * to the shared history of the households behind them. The plans come from one query that is told
 * whether the user is permanent. The history links are drawn from the same list, so they appear
 * only beside at least one current plan.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { History, UsersRound } from 'lucide-react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { Button } from '~/app/ui/button'
import { LinkRow } from '~/app/ui/page/link-row'
import { PLAN_PERMISSION_LABELS, planPageParams } from './plan-address'
import { planCollaborationsQuery } from './shared-plan'

/** The plans of other households that I work on, and the way to those that are over. */
export function SharedPlansPreview() {
  const isPermanent = isPermanentUser(useSignedInUser())
  // The default covers loading and a failure without cached data as well as a list without plans,
  // and all of them end at the null below.
  const { data: plans = [] } = useQuery(planCollaborationsQuery(isPermanent))
  if (plans.length === 0) return null
  // Two plans give -1 and three give 0, and both hide the sentence below the list. Five give 2,
  // told as “2 more shared plans”.
  const more = plans.length - 3
  return (
    <section aria-labelledby="shared-plans-preview-heading">
      <p className="text-support text-muted-foreground">Shared with you</p>
      <h2 id="shared-plans-preview-heading" className="font-display text-section">
        Plans other people have shared
      </h2>
      <p className="text-small text-muted-foreground">These stay separate from your own plans.</p>
      <ul className="link-rows">
        {plans.slice(0, 3).map((plan) => (
          <li key={plan.id}>
            <Link
              to="/shared-plan/$householdId/$planKind/$scopeKey"
              params={planPageParams(plan)}
              className="link-row"
            >
              <LinkRow icon={<UsersRound />} title={plan.title}>
                {PLAN_PERMISSION_LABELS[plan.permissionLevel]}
              </LinkRow>
            </Link>
          </li>
        ))}
      </ul>
      {more > 0 && (
        <p className="text-small text-muted-foreground">
          {more} more shared {more === 1 ? 'plan' : 'plans'} available to you.
        </p>
      )}
      <HistoryLinks householdIds={[...new Set(plans.map(({ householdId }) => householdId))]} />
    </section>
  )
}

/**
 * The caller puts the ids of all plans, not just the three listed, through a Set, so plans from A,
 * A and B give two links in order of first appearance. The number in a label is a place in that
 * list, not a property of the household, and may shift when the plans change.
 */
function HistoryLinks({ householdIds }: { householdIds: string[] }) {
  return (
    <div className="-ml-4 flex flex-wrap">
      {householdIds.map((householdId, place) => (
        <Button key={householdId} asChild variant="ghost">
          <Link to="/shared-plan-history/$householdId" params={{ householdId }}>
            <History />
            {householdIds.length === 1 ? 'Past shared occurrences' : `Shared history ${place + 1}`}
          </Link>
        </Button>
      ))}
    </div>
  )
}
