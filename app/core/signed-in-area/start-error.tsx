/*
 * Offers a reload of the whole page when the planner couldn't be started, so that everything
 * begins anew.
 */
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { PlainPage } from '../document/plain-page'

export function AuthenticatedStartError() {
  return (
    <PlainPage>
      <PlanningLoadError
        title="We couldn't start your private gift planner"
        onRetry={() => location.reload()}
      />
    </PlainPage>
  )
}
