import { z } from 'zod/mini'
import { deviceStorage } from '../device-storage/device-storage'
import type { User } from './user'

const name = 'tov.ended-sign-in.v1'
const member = z.object({ id: z.string(), email: z.string() })

/**
 * The member whose sign-in on this device the server ended, until somebody signs in again. Without this they would meet
 * the empty planner of a new guest, as if all were deleted.
 */
export const endedSignIn = {
  remember({ id, email, is_anonymous }: User) {
    if (!is_anonymous) deviceStorage.write(name, JSON.stringify({ id, email }))
  },
  read: () => member.safeParse(deviceStorage.readJson(name)).data,
  forget: () => deviceStorage.remove(name),
}
