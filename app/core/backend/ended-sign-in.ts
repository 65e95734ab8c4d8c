import { deviceStorage } from '../device-storage/device-storage'
import type { User } from './user'

const name = 'tov.ended-sign-in.v1'

/**
 * Whose sign-in on this device has ended without their doing, until somebody signs in again. Without this a member
 * would meet the empty planner of a new guest, as if all were deleted.
 */
export const endedSignIn = {
  /** Where the browser has cleared its storage, the server can still tell that a member was here. */
  remember(user?: User, { wasMember = false, isDeleted = false } = {}) {
    // A guest who asked for a link may have become a member with it on another device.
    const hasAsked = user?.user_metadata.tov_email_first_password_pending === true
    const isMember = !isDeleted && (user ? !user.is_anonymous || hasAsked : wasMember)
    const email = isDeleted ? undefined : user?.email
    deviceStorage.write(
      name,
      JSON.stringify({ isMember, isDeleted: isDeleted || undefined, id: user?.id, email }),
    )
  },
  read() {
    const kept = deviceStorage.readJson(name)
    return isEnded(kept) ? kept : undefined
  },
  forget: () => deviceStorage.remove(name),
}

interface Ended {
  isMember: boolean
  /** Their account is gone, and what the device kept of it can go too. */
  isDeleted?: boolean
  id?: string
  email?: string | null
}

const isEnded = (kept: unknown): kept is Ended => typeof kept === 'object' && !!kept && 'isMember' in kept
