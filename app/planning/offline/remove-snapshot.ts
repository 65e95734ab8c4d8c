import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { removeLongText } from '~/app/core/device-storage/long-text'

const prefix = 'tovera:offline-planning:v1:'

export const offlineSnapshotKey = (userId: string) =>
  userId.trim() ? prefix + encodeURIComponent(userId.trim()) : null

export function removeOfflinePlanningSnapshot(userId: string) {
  const name = offlineSnapshotKey(userId)
  if (name) removeLongText(name)
}

/** A member's copy outlives their sign-in, but not the moment when somebody else plans on this device. */
export function removeOfflineCopiesOfOthers(userId: string) {
  const own = offlineSnapshotKey(userId)
  for (const name of deviceStorage.names(prefix)) {
    // What a long copy consists of lies below its name.
    if (name.split('/')[0] !== own) deviceStorage.remove(name)
  }
}
