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
    // A guest who asked for a link may have become a member with it on another device.
    const hasAsked = user?.user_metadata.tov_email_first_password_pending === true
    const isMember = user ? !user.is_anonymous || hasAsked : wasMember
    deviceStorage.write(name, JSON.stringify({ isMember, id: user?.id, email: user?.email }))
  },
  read: () => ended.safeParse(deviceStorage.readJson(name)).data,
  forget: () => deviceStorage.remove(name),
}
