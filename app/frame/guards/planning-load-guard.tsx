import { CloudOff, RefreshCw } from 'lucide-react'
import type { ReactNode } from 'react'
import { usePlanningQueries } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'

const page = {}

/** Stands in for a page that has nothing to show. One that lost only its refresh keeps what it has, and says so. */
export function PlanningLoadGuard({ children }: { children: ReactNode }) {
  const { isMissing, isOld, refresh } = usePlanningQueries({ keepsTrying: true })
  const isShown = useWhileTyping(isMissing ? null : page)
  if (!isShown) return <PlanningLoadError onRetry={refresh} />
  return (
    <>
      {isOld && <OldLists onRetry={refresh} />}
      {children}
    </>
  )
}

const OldLists = ({ onRetry }: { onRetry: () => void }) => (
  <div role="status" className="banner" data-warning>
    <CloudOff />
    <div>
      <p className="banner-title">This may be out of date</p>
      <p className="banner-detail">
        Your lists couldn't be read again just now, so you see them as they were. We keep trying.
      </p>
      <Button variant="outline" size="sm" className="mt-2" onClick={onRetry}>
        <RefreshCw />
        Try again
      </Button>
    </div>
  </div>
)
