import { deviceStorage } from '../device-storage/device-storage'
import type { User } from './user'

const name = 'tov.ended-sign-in.v1'

/**
 * Whose sign-in on this device has ended without their doing, until somebody signs in again. Without this a member
 * would meet the empty planner of a new guest, as if all were deleted.
 */
export const endedSignIn = {
  /** Where the browser has cleared its storage, the server can still tell that a member was here. */
  remember(user?: User, wasMember = false) {
    // A guest who asked for a link may have become a member with it on another device.
    const hasAsked = user?.user_metadata.tov_email_first_password_pending === true
    const isMember = user ? !user.is_anonymous || hasAsked : wasMember
    deviceStorage.write(name, JSON.stringify({ isMember, id: user?.id, email: user?.email }))
  },
  read: () => endedIn(deviceStorage.readJson(name)),
  forget: () => deviceStorage.remove(name),
}

function endedIn(kept: unknown) {
  if (typeof kept !== 'object' || !kept || !('isMember' in kept)) return
  return {
    isMember: kept.isMember === true,
    id: 'id' in kept && typeof kept.id === 'string' ? kept.id : undefined,
    email: 'email' in kept && typeof kept.email === 'string' ? kept.email : undefined,
  }
}
