import { z } from 'zod/mini'
import { deviceStorage } from '../device-storage/device-storage'
import type { User } from './user'

const name = 'tov.ended-sign-in.v1'
const ended = z.object({
  isMember: z.boolean(),
  id: z.optional(z.string()),
  email: z.optional(z.nullable(z.string())),
})

/**
 * Whose sign-in on this device has ended without their doing, until somebody signs in again. Without this a member
 * would meet the empty planner of a new guest, as if all were deleted.
 */
export const endedSignIn = {
  /** Where the browser has cleared its storage, the server can still tell that a member was here. */
  remember(user?: User, wasMember = false) {
    const isMember = user ? !user.is_anonymous : wasMember
    deviceStorage.write(name, JSON.stringify({ isMember, id: user?.id, email: user?.email }))
  },
  read: () => ended.safeParse(deviceStorage.readJson(name)).data,
  forget: () => deviceStorage.remove(name),
}
