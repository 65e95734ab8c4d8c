import { useQuery } from '@tanstack/react-query'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { type PlanningSpace, planningSpaceQuery } from '~/app/planning/households/planning-space'
import { BackToPlan } from '~/app/planning/plans/back-to-plan'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { GiftPlans } from './gift-plans'

/** Which household somebody plans in, and who else does. */
export function HouseholdPlanningPage() {
  const { email } = useSignedInUser()
  const { data: space, isError, refetch } = useQuery(planningSpaceQuery)
  if (!space) {
    return isError ? (
      <PlanningLoadError title="Household planning couldn't load" onRetry={() => refetch()} />
    ) : (
      <Loading label="Loading household planning" />
    )
  }
  return (
    <>
      <BackToPlan />
      <PageTitle eyebrow="Optional sharing" title="Household planning" />
      <CurrentPlan space={space} />
      {space.spaces.length > 1 && <GiftPlans space={space} />}
      {email && <p className="text-support text-muted-foreground">Signed in as {email}</p>}
    </>
  )
}

function CurrentPlan({ space }: { space: PlanningSpace }) {
  const { household, christmasSettings, ownerEmail } = space
  return (
    <section aria-labelledby="current-plan" className="rounded-surface bg-muted p-4">
      <p className="text-eyebrow text-muted-foreground uppercase">Current shared plan</p>
      <h2 id="current-plan" className="font-display text-section">
        {christmasSettings?.household_name || household.name}
      </h2>
      <p className="text-small text-muted-foreground">
        {christmasSettings && `Christmas ${christmasSettings.active_year} · `}Birthdays · Owner:{' '}
        {ownerEmail ?? 'household owner'}
      </p>
    </section>
  )
}
