/*
 * Loads the planning space and the members of its household, then shows the current plan, the
 * privacy and Secret Santa sections, the switch between plans and the co-planners. The members are
 * asked for with the household id from the first query, and the content waits until both have
 * data. PlanningTogether decides by role and account what the reader gets: an explanation for a
 * co-planner, a way to register for a guest, and inviting and removing for an owner with an
 * account.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { changeVersionQuery } from '~/app/planning/change-version'
import { startAmongNamesakes } from '~/app/planning/households/list-name'
import { type PlanningSpace, planningSpaceQuery } from '~/app/planning/households/planning-space'
import { BackToPlan } from '~/app/planning/plans/back-to-plan'
import type { HouseholdMember } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { RecipientPrivacySection } from '../recipient-privacy/recipient-privacy-section'
import { SecretSantaSection } from '../secret-santa/secret-santa-section'
import { CoPlanners } from './co-planners'
import { GiftPlans } from './gift-plans'
import { InviteCoPlanner } from './invite-co-planner'
import { householdMembersQuery } from './members'
import { useCoPlanners } from './use-co-planners'

/** Which household somebody plans in, and who else does. */
export function HouseholdPlanningPage() {
  const space = useQuery(planningSpaceQuery)
  const members = useQuery(householdMembersQuery(space.data?.household.id))
  // Whoever is removed meanwhile gets back to their own household.
  useQuery(changeVersionQuery(space.data?.household.id))
  // Data is tested before errors, so a later refetch that fails leaves the page standing with what
  // was loaded last.
  if (space.data && members.data) {
    // The key mounts everything below anew when the household changes, so state held for one
    // household, such as that of useCoPlanners, is not carried over to the next.
    return <HouseholdPlanning key={space.data.household.id} space={space.data} members={members.data} />
  }
  // Without a network nothing fails: it waits.
  return [space, members].some((query) => query.isError || (query.isPending && query.isPaused)) ? (
    <PlanningLoadError
      title="Household planning couldn't load"
      onRetry={() => {
        void space.refetch()
        // refetch runs a query even while it is disabled, so without this check the members would
        // be asked for with no household id.
        if (space.data) void members.refetch()
      }}
    />
  ) : (
    <Loading label="Loading household planning" />
  )
}

/**
 * Gets both results complete, so nothing here has to wait for them. GiftPlans needs at least two
 * plans, as with one there is nowhere to switch to.
 */
function HouseholdPlanning({ space, members }: { space: PlanningSpace; members: HouseholdMember[] }) {
  const { email } = useSignedInUser()
  return (
    <div className="page [--space-section:32px]">
      <BackToPlan />
      <PageTitle eyebrow="Optional sharing" title="Household planning" />
      <CurrentPlan space={space} />
      <RecipientPrivacySection />
      <SecretSantaSection householdId={space.household.id} />
      {space.spaces.length > 1 && <GiftPlans space={space} />}
      <PlanningTogether space={space} members={members} />
      <p className="text-support text-muted-foreground">
        Household planning shares the full surprise plan with trusted co-planners.{' '}
        {space.currentRole === 'owner' &&
          'Recipient privacy above lets you keep selected people and their gifts hidden from specific household members. '}
        It is separate from the limited To Buy family link.
      </p>
      {email && <p className="text-support text-muted-foreground">Signed in as {email}</p>}
    </div>
  )
}

function CurrentPlan({ space }: { space: PlanningSpace }) {
  // The name in the Christmas settings goes before the household's own. Without settings the year
  // is left out as well, and the line begins with "Birthdays".
  const { household, christmasSettings, ownerEmail, spaces } = space
  // startAmongNamesakes takes an entry of spaces, so the current household is looked up there
  // first. If it isn't among them, the start is simply left out.
  const open = spaces.find(({ household_id }) => household_id === household.id)
  const start = open && startAmongNamesakes(open, spaces)
  return (
    <section aria-labelledby="current-plan" className="rounded-surface bg-muted p-4">
      <p className="text-eyebrow text-muted-foreground uppercase">Current shared plan</p>
      <h2 id="current-plan" className="font-display text-section">
        {christmasSettings?.household_name || household.name}
      </h2>
      <p className="text-small text-muted-foreground">
        {christmasSettings && `Christmas ${christmasSettings.active_year} · `}Birthdays · Owner:{' '}
        {ownerEmail ?? 'household owner'}
        {start && ` · Started ${start}`}
      </p>
    </section>
  )
}

/** Who plans along: the owner invites and removes them, the others read who does. */
function PlanningTogether({ space, members }: { space: PlanningSpace; members: HouseholdMember[] }) {
  const user = useSignedInUser()
  // Called before the returns below although only the last branch uses it: React needs the same
  // hooks in the same order on every render, and the role can change while this is mounted.
  const coPlanners = useCoPlanners(space.household.id)
  // The role is tested before the account, so a co-planner without a permanent account reads what
  // they can do here and is not asked to register.
  if (space.currentRole !== 'owner') {
    return (
      <Section title="You're a co-planner">
        <p>
          You can add, edit, buy and wrap gifts in this shared plan. Only {space.ownerEmail ?? 'the owner'}{' '}
          can add or remove co-planners, create public family links, or roll the household into a new
          Christmas year.
        </p>
      </Section>
    )
  }
  if (!isPermanentUser(user)) {
    return (
      <Section title="Create an account to plan together">
        <p>
          Your guest plan works normally for you. A free account is only needed before you invite a trusted
          co-planner or join another household across devices.
        </p>
        <Button asChild className="mt-3">
          <Link to="/register">Create a free account</Link>
        </Button>
      </Section>
    )
  }
  // Leaves the owner out, so that CoPlanners never offers to remove them. It goes by role and not
  // by status, so people who haven't connected yet stay in the list and can get a fresh link. With
  // nobody but the owner, only the invitation is shown.
  const others = members.filter(({ role }) => role !== 'owner')
  return (
    <>
      <InviteCoPlanner coPlanners={coPlanners} />
      {others.length > 0 && <CoPlanners members={others} coPlanners={coPlanners} />}
    </>
  )
}
