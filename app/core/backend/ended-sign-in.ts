import { deviceStorage } from '../device-storage/device-storage'
import type { User } from './user'

const name = 'tov.ended-sign-in.v1'

/**
 * The member whose sign-in on this device the server ended, until somebody signs in again. Without this they would meet
 * the empty planner of a new guest, as if all were deleted.
 */
export const endedSignIn = {
  remember({ id, email, is_anonymous }: User) {
    if (!is_anonymous) deviceStorage.write(name, JSON.stringify({ id, email }))
  },
  read: () => memberIn(deviceStorage.readJson(name)),
  forget: () => deviceStorage.remove(name),
}

function memberIn(kept: unknown) {
  if (typeof kept !== 'object' || !kept || !('id' in kept && 'email' in kept)) return
  const { id, email } = kept
  return typeof id === 'string' && typeof email === 'string' ? { id, email } : undefined
}
