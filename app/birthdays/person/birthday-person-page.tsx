/*
 * Loads a person's birthday plans and party expenses by household and finds the person among the
 * active rooms by the id in the address. The order of the checks matters: first failure, then
 * loading, then the person, and last the message that nobody was found. All hooks run before the
 * first early return, as React needs the same hooks on each render.
 */
import { useQuery } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import { useEffect } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { isMissing } from '~/app/core/network/is-missing'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { PersonPanels } from '~/app/people/profile/person-panels'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { birthdayPlansQueryOptions, partyExpensesQueryOptions } from '../birthday-planning'
import { BirthdayTraditions } from '../traditions/birthday-traditions'
import { BirthdayPersonPlan } from './birthday-person-plan'

/** One person's next birthday, and below it all else that is known of them. */
export function BirthdayPersonPage() {
  const { roomId } = useParams({ from: '/_authenticated/birthdays/person/$roomId' })
  const planning = usePlanning()
  const plans = useQuery(birthdayPlansQueryOptions(planning.householdId))
  const expenses = useQuery(partyExpensesQueryOptions(planning.householdId))
  const today = useCurrentLocalDate()
  // `void` drops whatever the call returns, since React would take a returned value for a cleanup.
  useEffect(() => void setPlanningMode('birthday'), [])

  const person = useWhileTyping(planning.activeRooms.find(({ id }) => id === roomId))
  // An error in the planning data counts only while the person isn't there; someone already found
  // stays on the page. This comes before the loading check because a query that failed without
  // data would otherwise look like one still loading.
  if ([plans, expenses].some(isMissing) || (planning.error && !person)) {
    return (
      <FieldError>
        {describeRecoveryAction(
          planning.error ?? plans.error ?? expenses.error ?? 'offline',
          'This birthday could not be loaded. Refresh the page to try again.',
        )}
      </FieldError>
    )
  }
  // Below this both lists exist, so the plan gets arrays, which may be empty.
  if (planning.isLoading || !plans.data || !expenses.data) {
    return (
      <Loading label="Loading this birthday" className="mt-12">
        <Skeleton className="h-96 rounded-hero" />
      </Loading>
    )
  }
  // The key gives each person a fresh plan, so an edit sheet opened for one doesn't stay open for
  // the next.
  if (person) {
    return (
      <>
        <BirthdayPersonPlan
          key={person.id}
          person={person}
          planning={planning}
          plans={plans.data}
          expenses={expenses.data}
          today={today}
        />
        <BirthdayTraditions roomId={roomId} />
        <PersonPanels roomId={roomId} occasion="birthday" />
      </>
    )
  }
  // Reached only when nothing is loading or failed, so the message doesn't flash up before the
  // rooms have arrived.
  return (
    <div className="grid justify-items-start gap-4 py-8">
      <h1 className="font-display text-empty">We couldn't find this person.</h1>
      <Button asChild variant="secondary">
        <Link to="/birthdays">Back to Birthdays</Link>
      </Button>
    </div>
  )
}
