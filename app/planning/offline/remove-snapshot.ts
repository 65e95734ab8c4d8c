import { deviceStorage } from '~/app/core/device-storage/device-storage'

const prefix = 'tovera:offline-planning:v1:'

export const offlineSnapshotKey = (userId: string) =>
  userId.trim() ? prefix + encodeURIComponent(userId.trim()) : null

export function removeOfflinePlanningSnapshot(userId: string) {
  const name = offlineSnapshotKey(userId)
  if (name) deviceStorage.remove(name)
}

/** A member's copy outlives their sign-in, but not the moment when somebody else plans on this device. */
export function removeOfflineCopiesOfOthers(userId: string) {
  for (const name of deviceStorage.names(prefix)) {
    if (name !== offlineSnapshotKey(userId)) deviceStorage.remove(name)
  }
}
