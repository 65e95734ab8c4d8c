import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { clearActiveHouseholdId } from './households/active-household'
import { removeOfflinePlanningSnapshot } from './offline/remove-snapshot'

/** Under these names a tab keeps what the phone apps hand it, until it becomes a gift. */
export const NATIVE_SHARE_KEY_PREFIX = 'tovera:native-share:'

export function clearPlanningOnSignOut() {
  clearOnSignOut(({ userId }) => userId && removeOfflinePlanningSnapshot(userId))
  clearOnSignOut(clearActiveHouseholdId)
  clearOnSignOut(() => tabStorage.removeAll(NATIVE_SHARE_KEY_PREFIX))
}
