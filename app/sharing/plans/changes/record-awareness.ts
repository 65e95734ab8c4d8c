import { deviceStorage } from '~/app/core/device-storage/device-storage'
import type { SharedPlanResponsibilities } from '../gift-tasks'
import type { SharedPlanSnapshot } from '../shared-plan'
import {
  type AwarenessContext,
  buildAwarenessSnapshot,
  hashAwarenessValue,
  readAwarenessSnapshot,
} from './awareness-snapshot'
import { diffAwarenessSnapshots, type SharedPlanChange } from './plan-changes'

interface Look {
  userId: string
  snapshot: SharedPlanSnapshot
  /** Null for those who may not see tasks. */
  responsibilities: SharedPlanResponsibilities | null
  context: AwarenessContext
}

export const awarenessStorageKey = (
  userId: string,
  { householdId, planKind, scopeId }: Pick<SharedPlanSnapshot, 'householdId' | 'planKind' | 'scopeId'>,
) =>
  `tov:shared-plan-awareness:v1:${hashAwarenessValue([userId, householdId, planKind, scopeId ?? 'current'])}`

/** Keeps on this device what somebody sees now, and answers what changed since they last looked. */
export function recordAwarenessSnapshot(
  { userId, snapshot, responsibilities, context }: Look,
  storage: Pick<typeof deviceStorage, 'read' | 'write'> = deviceStorage,
): SharedPlanChange[] {
  if (!userId.trim()) return []
  const key = awarenessStorageKey(userId, snapshot)
  const seen = readAwarenessSnapshot(storage.read(key))
  const isKept = storage.write(
    key,
    JSON.stringify(buildAwarenessSnapshot(snapshot, responsibilities, context)),
  )
  if (!seen || !isKept) return []
  try {
    return diffAwarenessSnapshots(seen, snapshot, responsibilities, context)
  } catch {
    // A kept record with something else inside has just been replaced.
    return []
  }
}
