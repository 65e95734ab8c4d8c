import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { clearActiveHouseholdId } from './households/active-household'
import { removeOfflinePlanningSnapshot } from './offline/offline-snapshot'

export function clearPlanningOnSignOut() {
  clearOnSignOut(({ userId }) => userId && removeOfflinePlanningSnapshot(userId))
  clearOnSignOut(clearActiveHouseholdId)
}
