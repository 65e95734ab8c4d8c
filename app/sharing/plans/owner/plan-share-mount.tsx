/*
 * Puts the compact share panel on a birthdays or an occasion page, for the household's owner
 * alone. The path tells which plan is meant, the household tells who owns it, and the occasion is
 * asked for by household only once that ownership is certain.
 */
import { useQuery } from '@tanstack/react-query'
import { useAuth } from '~/app/auth/use-auth'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { upcomingOccasionQuery } from '~/app/planning/plans/upcoming-occasions'
import { CompactPlanSharePanel } from './compact-plan-share-panel'

/** Lets whoever owns the household share the plan that the page with this path is about. */
export function PlanShareMount({ path }: { path: string }) {
  const { user, isPermanent } = useAuth()
  // The id may hold no slash: `/occasion/abc` gives `abc`, while `/occasion/abc/edit` gives
  // undefined.
  const occasionId = /^\/occasion\/([^/]+)$/.exec(path)?.[1]
  const isBirthdays = /^\/birthdays\/?$/.test(path)
  const { data: household } = useQuery({
    ...planningSpaceQuery,
    enabled: isPermanent && (isBirthdays || !!occasionId),
    select: (space) => space.household,
  })
  // While the household is still loading its owner is undefined, which equals no user id, so
  // nothing shows until ownership is known.
  const isOwner = isPermanent && !!user && user.id === household?.owner_user_id
  const { data: occasion } = useQuery(upcomingOccasionQuery(isOwner ? household.id : null, occasionId))
  if (!isOwner) return null
  if (isBirthdays) {
    return (
      <CompactPlanSharePanel
        address={{ householdId: household.id, planKind: 'birthdays', scopeId: null }}
        planLabel="Birthdays"
      />
    )
  }
  // What is over is only looked at.
  if (!occasionId || !occasion || occasion.archived_at) return null
  return (
    <CompactPlanSharePanel
      key={occasionId}
      address={{ householdId: household.id, planKind: 'occasion', scopeId: occasionId }}
      planLabel={occasion.name || 'this occasion'}
    />
  )
}
