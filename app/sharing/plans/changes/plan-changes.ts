/*
 * Turns the difference between a stored awareness snapshot and the plan as it is now into a few
 * short messages. diffAwarenessSnapshots matches current gifts to stored entries by key, gathers
 * ranked changes for the plan and for each gift, then sorts, cuts and strips the ranks. The
 * helpers only build lists from their arguments, so nothing is kept between calls. Storing the new
 * snapshot is the caller's work.
 */
import { formatDay } from '~/app/core/calendar/format-date'
import { formatReturnStage } from '~/app/planning/gifts/return-stage'
import { type SharedPlanResponsibilities, TASK_LABELS } from '../gift-tasks'
import { PLAN_PERMISSION_LABELS, planPermissionRank } from '../plan-address'
import type { SharedPlanGift, SharedPlanSnapshot } from '../shared-plan'
import {
  AWARENESS_TASK_KINDS,
  type AwarenessContext,
  type AwarenessGiftEntry,
  assignmentKey,
  dateSignature,
  giftAwarenessKey,
  giftDetailSignature,
  hashAwarenessValue,
  type SharedPlanAwarenessSnapshot,
} from './awareness-snapshot'

/** One line of what happened since somebody last looked. */
export interface SharedPlanChange {
  /**
   * Made of the kind of change and, for gifts and tasks, their key. It settles ties in the sort
   * and serves as the React key in the summary list, so two changes in one list must not share it.
   */
  id: string
  message: string
  /** The gift it is about. */
  itemId?: string
}

/** The lowest number comes first. */
type Ranked = SharedPlanChange & { priority: number }

/**
 * Applied after sorting: of seven changes, the five with the lowest priority numbers stay.
 */
const MOST_CHANGES = 5

export function diffAwarenessSnapshots(
  stored: SharedPlanAwarenessSnapshot,
  snapshot: SharedPlanSnapshot,
  responsibilities: SharedPlanResponsibilities | null,
  context: AwarenessContext,
): SharedPlanChange[] {
  // Whoever may see less or more of every gift now isn't told that each has changed.
  const seesAlike =
    planPermissionRank(stored.permissionLevel) >= 2 === planPermissionRank(snapshot.permissionLevel) >= 2
  const giftsBefore = new Map(stored.gifts.map((gift) => [gift.key, gift]))
  // Only gifts in the current snapshot are walked, so one that has gone since the last look yields
  // no line.
  const ofGifts = snapshot.gifts.flatMap((gift) => {
    const key = giftAwarenessKey(gift.id)
    const before = giftsBefore.get(key)
    const found = before
      ? [...changesOfGift(gift, key, before), ...changesOfTasks(gift, key, stored, responsibilities)]
      : [addedGift(gift, key)]
    // A fallback for when nothing more exact was found: a gift both renamed and bought gets only
    // its bought line. An added gift never gets here, as its list already holds one entry. In
    // seesAlike, >= binds before ===, so ranks 2 and 3 count as alike, but 1 and 2 do not.
    if (found.length === 0 && seesAlike && before?.detailSignature !== giftDetailSignature(gift)) {
      found.push({ id: `details:${key}`, priority: 50, message: `${giftChangeLabel(gift)} details changed.` })
    }
    return found.map((change) => ({ ...change, itemId: gift.id }))
  })
  // Two gifts bought since the last look both rank 20, so their ids decide, and the order doesn't
  // depend on that of the gifts.
  return [...changesOfPlan(stored, snapshot, context), ...ofGifts]
    .sort((one, other) => one.priority - other.priority || (one.id < other.id ? -1 : 1))
    .slice(0, MOST_CHANGES)
    .map(({ priority, ...change }) => change)
}

function changesOfPlan(
  stored: SharedPlanAwarenessSnapshot,
  { permissionLevel }: SharedPlanSnapshot,
  { occasionDate, collaborationSignature }: AwarenessContext,
) {
  const found: Ranked[] = []
  if (stored.permissionLevel !== permissionLevel) {
    const message = `Your access is now ${PLAN_PERMISSION_LABELS[permissionLevel] ?? 'View'}.`
    found.push({ id: 'permission', priority: 10, message })
  }
  if (stored.occasionDateSignature !== dateSignature(occasionDate)) {
    const message = occasionDate
      ? `The occasion date is now ${formatOccasionDate(occasionDate)}.`
      : 'The occasion date was removed.'
    found.push({ id: 'occasion-date', priority: 11, message })
  }
  const before = stored.collaborationSignature
  // Both signatures are needed: when either side lacks one, there is nothing to compare and no
  // line appears.
  if (before && collaborationSignature && before !== collaborationSignature) {
    const message = 'Who has access to this plan changed.'
    found.push({ id: 'collaboration', priority: 12, message })
  }
  return found
}

/**
 * Stands in for changesOfGift and changesOfTasks, so a gift that arrives already bought and
 * assigned still gives one line.
 */
function addedGift(gift: SharedPlanGift, key: string): Ranked {
  const as = gift.status === 'inspiration' ? 'as an idea' : 'to the plan'
  return { id: `added:${key}`, priority: 40, message: `${giftChangeLabel(gift)} was added ${as}.` }
}

/**
 * Reports steps forward only. A gift that goes from bought back to need_to_get adds nothing here,
 * which leaves it to the details line if its signature differs.
 */
function changesOfGift(gift: SharedPlanGift, key: string, before: AwarenessGiftEntry) {
  const label = giftChangeLabel(gift)
  const found: Ranked[] = []
  if (gift.status === 'bought' && before.status !== 'bought') {
    found.push({ id: `bought:${key}`, priority: 20, message: `${label} is now bought.` })
  }
  if (gift.status === 'need_to_get' && before.status === 'inspiration') {
    found.push({ id: `accepted:${key}`, priority: 41, message: `${label} was accepted into the plan.` })
  }
  if (gift.wrapped && !before.wrapped) {
    found.push({ id: `wrapped:${key}`, priority: 21, message: `${label} is now wrapped.` })
  }
  if (gift.returnResolved && !before.returnResolved) {
    found.push({ id: `return-resolved:${key}`, priority: 22, message: `${label} return is resolved.` })
  }
  return found
}

function changesOfTasks(
  gift: SharedPlanGift,
  giftKey: string,
  { assignments }: SharedPlanAwarenessSnapshot,
  responsibilities: SharedPlanResponsibilities | null,
) {
  // Who may not see tasks any more isn't told that they were dropped: they may still be held.
  if (!responsibilities) return []
  const label = giftChangeLabel(gift)
  const found: Ranked[] = []
  for (const taskKind of AWARENESS_TASK_KINDS) {
    const key = assignmentKey(giftKey, taskKind)
    const before = assignments.find((assignment) => assignment.key === key)
    const now = responsibilities.get(gift.id)?.[taskKind]
    const task = `${TASK_LABELS[taskKind]} for ${label}`
    if (!now) {
      // A resolved return needs nobody any more, so losing its assignee is not reported as a task
      // left open.
      const isOver = taskKind === 'return_refund' && gift.returnResolved
      if (before && !isOver) {
        found.push({ id: `unassigned:${key}`, priority: 32, message: `${task} is no longer assigned.` })
      }
      continue
    }
    // Without an earlier assignment the left side is undefined, which differs from the hash, so a
    // first assignee is announced just like a new one.
    if (before?.assigneeSignature !== hashAwarenessValue(now.assigneeUserId)) {
      const message = `${task} is now assigned to ${now.assigneeLabel}.`
      found.push({ id: `assignment:${key}`, priority: 30, message })
    }
    // Needs an earlier assignment: a task that is assigned for the first time and already needs
    // help gives only the assignment line.
    if (before && before.needsHelp !== now.needsHelp) {
      const message = `${task} ${now.needsHelp ? 'now needs help' : 'no longer needs help'}.`
      found.push({ id: `help:${key}`, priority: 31, message })
    }
    if (before && taskKind === 'return_refund' && before.returnStage !== now.returnStage) {
      const message = `${label} return is now ${formatReturnStage(now.returnStage ?? 'needed')}.`
      found.push({ id: `return-stage:${key}`, priority: 23, message })
    }
  }
  return found
}

/** "Flower jug for Grandma & Grandad". */
function giftChangeLabel({ name, recipientNames }: SharedPlanGift) {
  // Empty names are dropped first, so a gift whose recipients are all unnamed is called by its
  // name alone, without a dangling "for".
  const people = recipientNames.filter(Boolean).join(' & ')
  return people ? `${name} for ${people}` : name
}

/** A text that names no day stays as it is. */
const formatOccasionDate = (date: string) => formatDay(date) ?? date
