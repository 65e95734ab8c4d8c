import type { ReactNode } from 'react'
import { usePlanningQueries } from '~/app/planning/use-planning'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'

/** Stands in for a page that has nothing to show. One that lost only its refresh keeps what it has. */
export function PlanningLoadGuard({ children }: { children: ReactNode }) {
  const { isMissing, refresh } = usePlanningQueries()
  return isMissing ? <PlanningLoadError onRetry={refresh} /> : children
}
