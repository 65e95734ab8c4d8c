import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import { deviceStorage, tabStorage } from '~/app/core/device-storage/device-storage'
import { clearAnalyticsStorage } from '~/app/core/telemetry/clear-analytics-storage'
import { DRAFT_CONFLICT_KEY_PREFIX, DRAFT_KEY_PREFIX } from '~/app/planning/drafts/device-drafts'
import { deleteDraftMediaForUser } from '~/app/planning/drafts/draft-media'
import { clearActiveHouseholdId } from '~/app/planning/households/active-household'
import { removeOfflinePlanningSnapshot } from '~/app/planning/offline/remove-snapshot'

/**
 * Leaves nothing on this device of an account that the server has deleted. None of it can fail: whatever can't be
 * cleared must not look as if the account were still there.
 */
export async function leaveForGood(userId = '', landing = '/register') {
  await clearDeletedAccountLocalData(userId)
  // Without a pause before the sign-out, or the page might keep a copy anew.
  clearAnalyticsStorage()
  clearActiveHouseholdId()
  removeOfflinePlanningSnapshot(userId)
  await signIns.signOut().catch(() => {})
  endedSignIn.forget()
  location.replace(landing)
}

/** The forms that somebody left unfinished, with their pictures. */
export async function clearDeletedAccountLocalData(userId: string) {
  if (!userId) return
  const theirs = `${encodeURIComponent(userId)}:`
  for (const prefix of [DRAFT_KEY_PREFIX, DRAFT_CONFLICT_KEY_PREFIX]) deviceStorage.removeAll(prefix + theirs)
  tabStorage.removeAll(`tovera:draft-home-dismissed:v1:${theirs}`)
  tabStorage.remove('tovera:draft-resume-intent:v1')
  await deleteDraftMediaForUser(userId)
}
