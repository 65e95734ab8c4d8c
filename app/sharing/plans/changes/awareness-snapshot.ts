/*
 * Turns a shared plan, its tasks and some context into a small record that can be kept as text and
 * compared with a later one. buildAwarenessSnapshot makes the record, and readAwarenessSnapshot
 * reads it back, giving null for another version or shape. Gift ids, details, the date and
 * assignees go in as hashes, while statuses, flags, permission level, task kinds and return stages
 * stay readable. What goes into a hash, and in which order, has to stay the same, or an unchanged
 * plan looks changed beside a record made earlier.
 */
import { fnv1a } from '~/app/core/text/fnv1a'
import type { ResponsibilityTaskKind, SharedPlanResponsibilities } from '../gift-tasks'
import type { SharedPlanGift, SharedPlanSnapshot } from '../shared-plan'

/**
 * Raising this makes readAwarenessSnapshot answer null for each record kept under the old number.
 */
const AWARENESS_SNAPSHOT_VERSION = 1
export const AWARENESS_TASK_KINDS = ['shopping', 'wrapping', 'return_refund'] as const

/** A shared plan as somebody last saw it. Of names, prices and people it holds only hashes. */
export interface SharedPlanAwarenessSnapshot {
  version: typeof AWARENESS_SNAPSHOT_VERSION
  permissionLevel: string
  occasionDateSignature: string
  collaborationSignature: string
  gifts: AwarenessGiftEntry[]
  assignments: AwarenessAssignmentEntry[]
}

export interface AwarenessGiftEntry {
  key: string
  status: SharedPlanGift['status']
  wrapped: boolean
  returnResolved: boolean
  /**
   * Leaves out status, wrapped and returnResolved, which have fields of their own and so can be
   * compared one by one.
   */
  detailSignature: string
}

interface AwarenessAssignmentEntry {
  key: string
  itemKey: string
  taskKind: ResponsibilityTaskKind
  assigneeSignature: string
  needsHelp: boolean
  returnStage: string | null
}

/** What the plan and its tasks don't tell: its date, and a mark that changes with the people who have access. */
export interface AwarenessContext {
  occasionDate?: string | null
  collaborationSignature?: string | null
}

/**
 * Order and type count: ['a', 'b'] and ['b', 'a'] are different texts before hashing, and so are
 * null and 'null'.
 */
export const hashAwarenessValue = (value: unknown) => fnv1a(JSON.stringify(value)).toString(36)

export const giftAwarenessKey = (giftId: string) => hashAwarenessValue(['gift', giftId])

/**
 * Takes the hashed gift key, not the id, so it can also be worked out from a kept entry.
 */
export const assignmentKey = (itemKey: string, taskKind: ResponsibilityTaskKind) =>
  hashAwarenessValue([itemKey, taskKind])

/**
 * Undefined, null and an empty string all mean no date and share one hash. JSON.stringify gives no
 * text for undefined, so it has to become null first.
 */
export const dateSignature = (date: AwarenessContext['occasionDate']) => hashAwarenessValue(date || null)

/** The photo is left out: its address changes though the gift doesn't. */
export const giftDetailSignature = (gift: SharedPlanGift) =>
  hashAwarenessValue([
    gift.name,
    gift.recipientIds.toSorted(),
    gift.giftType,
    gift.quantity,
    gift.retailerName,
    gift.plannedPrice,
    gift.actualPrice,
    gift.ordered,
    gift.delivered,
    gift.noWrappingNeeded,
    gift.storageLocation,
    gift.returnBy,
  ])

export function buildAwarenessSnapshot(
  snapshot: SharedPlanSnapshot,
  responsibilities: SharedPlanResponsibilities | null,
  { occasionDate, collaborationSignature }: AwarenessContext,
): SharedPlanAwarenessSnapshot {
  // map makes a new array, so sorting it below leaves the plan's own gifts in their order.
  const gifts = snapshot.gifts.map((gift) => ({
    key: giftAwarenessKey(gift.id),
    status: gift.status,
    wrapped: gift.wrapped,
    returnResolved: gift.returnResolved,
    detailSignature: giftDetailSignature(gift),
  }))
  return {
    version: AWARENESS_SNAPSHOT_VERSION,
    permissionLevel: snapshot.permissionLevel,
    occasionDateSignature: dateSignature(occasionDate),
    collaborationSignature: collaborationSignature || '',
    gifts: gifts.sort(byKey),
    assignments: buildAssignmentEntries(snapshot, responsibilities).sort(byKey),
  }
}

function buildAssignmentEntries(
  { gifts }: SharedPlanSnapshot,
  responsibilities: SharedPlanResponsibilities | null,
): AwarenessAssignmentEntry[] {
  // A gift listed twice would otherwise give two entries with the same key.
  const giftIds = [...new Set(gifts.map(({ id }) => id))].sort()
  return giftIds.flatMap((giftId) =>
    AWARENESS_TASK_KINDS.flatMap((taskKind) => {
      // A task without an entry is skipped. Null responsibilities leave the whole list empty, just
      // as when nobody has a task.
      const task = responsibilities?.get(giftId)?.[taskKind]
      if (!task) return []
      const itemKey = giftAwarenessKey(giftId)
      return {
        key: assignmentKey(itemKey, taskKind),
        itemKey,
        taskKind,
        assigneeSignature: hashAwarenessValue(task.assigneeUserId),
        needsHelp: task.needsHelp,
        returnStage: task.returnStage,
      }
    }),
  )
}

/**
 * Compares code units, not by locale, so the order doesn't depend on the device's language.
 */
const byKey = (one: { key: string }, other: { key: string }) =>
  one.key < other.key ? -1 : Number(one.key > other.key)

/** What this device kept; null where it is nothing that can be compared. */
export function readAwarenessSnapshot(stored: string | null): SharedPlanAwarenessSnapshot | null {
  // Nothing stored is parsed as null and fails the check; text that is no JSON ends in the catch.
  try {
    const record = JSON.parse(stored || 'null')
    return isAwarenessSnapshot(record) ? record : null
  } catch {
    return null
  }
}

/**
 * Once the version fits, record can't be null, which is why the further lines need no question
 * mark.
 */
const isAwarenessSnapshot = (record: Partial<SharedPlanAwarenessSnapshot> | null) =>
  record?.version === AWARENESS_SNAPSHOT_VERSION &&
  typeof record.permissionLevel === 'string' &&
  typeof record.occasionDateSignature === 'string' &&
  typeof record.collaborationSignature === 'string' &&
  Array.isArray(record.gifts) &&
  Array.isArray(record.assignments)
