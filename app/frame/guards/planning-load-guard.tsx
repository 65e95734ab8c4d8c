import type { ReactNode } from 'react'
import { usePage } from '~/app/core/routes/page-facts'
import { usePlanningQueries } from '~/app/planning/use-planning'
import { LoadError } from '~/app/ui/notices/load-error'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'

const page = {}

/** Stands in for a page that has nothing to show. One that lost only its refresh keeps what it has, and says so. */
export function PlanningLoadGuard({ children }: { children: ReactNode }) {
  const { isMissing, isOld, refresh } = usePlanningQueries(usePage(), { keepsTrying: true })
  const isShown = useWhileTyping(isMissing ? null : page)
  if (!isShown) return <PlanningLoadError onRetry={refresh} />
  return (
    <>
      {isOld && (
        <LoadError isOnlyOld title="This may be out of date" onRetry={refresh}>
          Your lists couldn't be read again just now, so you see them as they were. We keep trying.
        </LoadError>
      )}
      {children}
    </>
  )
}
