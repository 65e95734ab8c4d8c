import { queryOptions, replaceEqualDeep, skipToken } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import type { ReturnStage } from '~/app/planning/gifts/return-stage'
import { namedPlan, type PlanAddress } from './plan-address'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_shopping_responsibilities: Responsibilities
    get_gift_task_responsibilities: Responsibilities
    list_plan_responsibility_people: {
      user_id: string
      display_label: string
      is_current: boolean
      hidden_gift_ids: string[]
    }[]
    get_gift_purchase_attribution: {
      purchases: { item_id: string; is_mine: boolean; bought_by_label: string; bought_at: string }[]
    }
    set_shopping_responsibility: null
    set_shopping_responsibility_help: null
    set_gift_task_responsibility: { assigned: boolean; is_mine: boolean; needs_help: boolean }
    complete_collaborative_purchase: null
    complete_wrapping_responsibility: null
    progress_return_responsibility: null
  }
}

interface Responsibilities {
  responsibilities: ResponsibilityRow[]
  versions: TaskVersions
}

/** By which it is told later whether the tasks of a kind are still as they were. None of a kind have none. */
export type TaskVersions = Partial<Record<ResponsibilityTaskKind, string>>

interface ResponsibilityRow {
  item_id: string
  task_kind: ResponsibilityTaskKind
  is_mine: boolean
  assignee_user_id: string
  assignee_label: string
  can_release: boolean
  can_reassign: boolean
  needs_help: boolean
  return_stage: ReturnStage | null
  assigned_at: string
  updated_at: string
}

export const TASK_LABELS = {
  shopping: 'Shopping',
  wrapping: 'Wrapping',
  return_refund: 'Return / refund',
} as const

export type ResponsibilityTaskKind = keyof typeof TASK_LABELS

/** A task that somebody has taken on for a gift. */
export interface GiftResponsibility {
  itemId: string
  taskKind: ResponsibilityTaskKind
  isMine: boolean
  assigneeUserId: string
  assigneeLabel: string
  canRelease: boolean
  canReassign: boolean
  needsHelp: boolean
  returnStage: ReturnStage | null
  assignedAt: string
  updatedAt: string
}

/** By gift. A task that is missing is nobody's. */
export type SharedPlanResponsibilities = Map<
  string,
  Partial<Record<ResponsibilityTaskKind, GiftResponsibility>>
>

/** Somebody who can take on tasks in a plan. */
export interface ResponsibilityPerson {
  userId: string
  displayLabel: string
  isCurrent: boolean
  /** Gifts that they may not see, and so can't see to. */
  hiddenGiftIds: string[]
}

/** Who bought a gift. */
interface PurchaseAttribution {
  itemId: string
  isMine: boolean
  boughtByLabel: string
  boughtAt: string
}

const fresh = { staleTime: 15_000, refetchOnWindowFocus: true, refetchOnReconnect: true }

export const sharedPlanResponsibilitiesQuery = (householdId: string | null) =>
  queryOptions({
    queryKey: ['shared-plan-responsibilities', householdId ?? 'none'],
    queryFn: householdId ? () => fetchSharedPlanResponsibilities(householdId) : skipToken,
    select: tasksOf,
    ...fresh,
    structuralSharing: keepEqualEntries,
  })

const tasksOf = ({ tasks }: { tasks: SharedPlanResponsibilities }) => tasks

export const responsibilityPeopleQuery = (address: PlanAddress | null) =>
  queryOptions({
    queryKey: [
      'shared-plan-responsibility-people',
      address?.householdId,
      address?.planKind,
      address?.scopeId ?? 'current',
    ],
    queryFn: address ? () => listResponsibilityPeople(address) : skipToken,
    ...fresh,
  })

export const purchaseAttributionQuery = (householdId: string | null) =>
  queryOptions({
    queryKey: ['gift-purchase-attribution', householdId ?? 'none'],
    queryFn: householdId ? () => fetchPurchaseAttribution(householdId) : skipToken,
    ...fresh,
    staleTime: 30_000,
  })

/** What an answer leaves as it was stays the same object, so that only the gifts that changed are drawn again. */
function keepEqualEntries(before: unknown, now: unknown) {
  if (!(before instanceof Map && now instanceof Map)) return now
  const kept = new Map(
    [...now].map(([giftId, tasks]) => [giftId, replaceEqualDeep(before.get(giftId), tasks)]),
  )
  const isSame =
    kept.size === before.size && [...kept].every(([giftId, tasks]) => before.get(giftId) === tasks)
  return isSame ? before : kept
}

/** Every task that is taken, of the gifts I may see to in this household. */
async function fetchSharedPlanResponsibilities(householdId: string) {
  const named = { _household_id: householdId }
  const answers = await Promise.all([
    call('get_shopping_responsibilities', named),
    call('get_gift_task_responsibilities', named),
  ])
  const tasks: SharedPlanResponsibilities = new Map()
  for (const task of answers.flatMap(({ responsibilities }) => responsibilities.map(toResponsibility))) {
    tasks.set(task.itemId, { ...tasks.get(task.itemId), [task.taskKind]: task })
  }
  return { tasks, versions: { ...answers[0].versions, ...answers[1].versions } }
}

const toResponsibility = (row: ResponsibilityRow): GiftResponsibility => ({
  itemId: row.item_id,
  taskKind: row.task_kind,
  isMine: row.is_mine,
  assigneeUserId: row.assignee_user_id,
  assigneeLabel: row.assignee_label,
  canRelease: row.can_release,
  canReassign: row.can_reassign,
  needsHelp: row.needs_help,
  returnStage: row.return_stage,
  assignedAt: row.assigned_at,
  updatedAt: row.updated_at,
})

async function listResponsibilityPeople(address: PlanAddress): Promise<ResponsibilityPerson[]> {
  const people = await call('list_plan_responsibility_people', namedPlan(address))
  return people.map((person) => ({
    userId: person.user_id,
    displayLabel: person.display_label,
    isCurrent: person.is_current,
    hiddenGiftIds: person.hidden_gift_ids,
  }))
}

async function fetchPurchaseAttribution(householdId: string) {
  const { purchases } = await call('get_gift_purchase_attribution', { _household_id: householdId })
  return new Map<string, PurchaseAttribution>(
    purchases.map((purchase) => [
      purchase.item_id,
      {
        itemId: purchase.item_id,
        isMine: purchase.is_mine,
        boughtByLabel: purchase.bought_by_label,
        boughtAt: purchase.bought_at,
      },
    ]),
  )
}

export const myResponsibility = (
  tasks: SharedPlanResponsibilities | null | undefined,
  itemId: string,
  taskKind: ResponsibilityTaskKind,
) => {
  const task = tasks?.get(itemId)?.[taskKind]
  return task?.isMine ? task : undefined
}

/**
 * Hands a task to somebody, or to nobody. Whoever takes one on themselves because it looks free says `onlyIfFree`: of
 * two who do so at once, the second is refused, even where they could take it away.
 */
export async function assignResponsibility(
  itemId: string,
  taskKind: ResponsibilityTaskKind,
  assigneeUserId: string | null,
  { onlyIfFree = false } = {},
) {
  const named = { _item_id: itemId, _assignee_user_id: assigneeUserId, _only_if_free: onlyIfFree }
  if (taskKind === 'shopping') await call('set_shopping_responsibility', named)
  else await call('set_gift_task_responsibility', { ...named, _task_kind: taskKind, _needs_help: false })
}

/** Says that whoever holds the task could do with help, or no longer. */
export async function toggleNeedsHelp(
  { itemId, taskKind, assigneeUserId }: GiftResponsibility,
  needsHelp: boolean,
) {
  const named = { _item_id: itemId, _needs_help: needsHelp }
  if (taskKind === 'shopping') await call('set_shopping_responsibility_help', named)
  else {
    await call('set_gift_task_responsibility', {
      ...named,
      _task_kind: taskKind,
      _assignee_user_id: assigneeUserId,
    })
  }
}

interface CollaborativePurchase {
  itemId: string
  /** For one piece; null leaves it open. */
  actualPrice: number | null
  ordered: boolean
  storageLocation: string
  returnBy: string
}

export const completeCollaborativePurchase = (purchase: CollaborativePurchase) =>
  call('complete_collaborative_purchase', {
    _item_id: purchase.itemId,
    _actual_price: purchase.actualPrice,
    _ordered: purchase.ordered,
    _storage_location: purchase.storageLocation.trim() || null,
    _return_by: purchase.returnBy.trim() || null,
  })

export const completeWrappingResponsibility = (itemId: string) =>
  call('complete_wrapping_responsibility', { _item_id: itemId })

export const progressReturnResponsibility = (itemId: string, nextStage: ReturnStage) =>
  call('progress_return_responsibility', { _item_id: itemId, _next_stage: nextStage })
