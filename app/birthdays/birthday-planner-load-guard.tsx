import { useQuery } from '@tanstack/react-query'
import { useLocation } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { isMissing } from '~/app/core/network/is-missing'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { birthdayPlansQueryOptions, partyExpensesQueryOptions } from './birthday-planning'

/** Stands in for the home of the birthdays when their plans can't be read. */
export function BirthdayPlannerLoadGuard({ children }: { children: ReactNode }) {
  const isHome = useLocation({ select: ({ pathname }) => /^\/birthdays\/?$/.test(pathname) })
  const { data } = useQuery({ ...planningSpaceQuery, select: ({ household }) => household.id })
  const householdId = isHome ? data : null
  const queries = [
    useQuery(birthdayPlansQueryOptions(householdId)),
    useQuery(partyExpensesQueryOptions(householdId)),
  ]
  // What was read once stays on the page when only its refresh fails.
  if (!queries.some(isMissing)) return children
  return (
    <PlanningLoadError
      title="Your birthday planner couldn't load"
      onRetry={() => {
        for (const query of queries) void query.refetch()
      }}
    />
  )
}
