import { deviceStorage } from '../device-storage/device-storage'
import type { User } from './user'

const name = 'tov.ended-sign-in.v1'

/**
 * Whose sign-in on this device has ended without their doing, until somebody signs in again. Without this a member
 * would meet the empty planner of a new guest, as if all were deleted.
 */
export const endedSignIn = {
  /** Where the browser has cleared its storage, the server can still tell that a member was here. */
  remember(user?: User, { wasMember = false, isDeleted = false, isInAccount = false } = {}) {
    const isMember = !isDeleted && (isInAccount || (user ? !user.is_anonymous : wasMember))
    const email = isDeleted || !user ? undefined : (user.email ?? addressAskedBy(user.id))
    // A guest can't know that they are one.
    const hasMoved = (isInAccount && user?.is_anonymous) || undefined
    deviceStorage.write(
      name,
      JSON.stringify({ isMember, isDeleted: isDeleted || undefined, hasMoved, id: user?.id, email }),
    )
  },
  read() {
    const kept = deviceStorage.readJson(name)
    return isEnded(kept) ? kept : undefined
  },
  forget: () => deviceStorage.remove(name),
  /** If a guest's mailed link is opened elsewhere, this is what their list opens with from then on. */
  noteAddress: (id: string, email: string) => deviceStorage.write(askedName, JSON.stringify({ id, email })),
}

const askedName = 'tov.asked-address.v1'

function addressAskedBy(userId: string): string | null {
  const { id, email } = Object(deviceStorage.readJson(askedName))
  return id === userId ? email : null
}

interface Ended {
  isMember: boolean
  /** Their account is gone, and what the device kept of it can go too. */
  isDeleted?: boolean
  /** They planned as a guest, and their list is in an account now. */
  hasMoved?: boolean
  id?: string
  email?: string | null
}

const isEnded = (kept: unknown): kept is Ended => typeof kept === 'object' && !!kept && 'isMember' in kept
