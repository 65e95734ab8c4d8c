import type { Item } from '../records'
import type { Tagged } from './tags'

const stages = {
  needed: { label: 'Return needed', action: 'Mark returned', next: 'returned' },
  returned: { label: 'Returned', action: 'Mark refund pending', next: 'refund_pending' },
  refund_pending: { label: 'Refund pending', action: 'Mark refund received', next: 'refunded' },
  refunded: { label: 'Refunded', action: 'Reopen return', next: 'needed' },
} as const

export type ReturnStage = keyof typeof stages

/** In the order in which a return goes through them. */
export const RETURN_STAGES: readonly ReturnStage[] = ['needed', 'returned', 'refund_pending', 'refunded']

const stageTagPrefix = 'return_stage:'

export const getReturnStage = (item: Tagged & Partial<Pick<Item, 'return_resolved'>>): ReturnStage => {
  if (item.return_resolved) return 'refunded'
  const stage = item.tags?.find((tag) => tag.startsWith(stageTagPrefix))?.slice(stageTagPrefix.length)
  return isStage(stage) ? stage : 'needed'
}

/** Bought, and not back in the shop: somebody has a present. */
export const isKept = (item: Pick<Item, 'status'> & Parameters<typeof getReturnStage>[0]) =>
  item.status === 'bought' && getReturnStage(item) === 'needed'

/** Bought, and no longer here: back in the shop, or on its way. */
export const isGoneBack = (item: Parameters<typeof isKept>[0]) => item.status === 'bought' && !isKept(item)

/** How far a return has come, of a gift that is no longer here. */
export const formatGoneBack = (item: Parameters<typeof isKept>[0]) =>
  isGoneBack(item) ? formatReturnStage(getReturnStage(item)) : null

/** The money is back. */
export const isRefunded = (item: Parameters<typeof isKept>[0]) =>
  item.status === 'bought' && getReturnStage(item) === 'refunded'

const isStage = (value: unknown): value is ReturnStage =>
  typeof value === 'string' && Object.hasOwn(stages, value)

export const formatReturnStage = (stage: ReturnStage) => stages[stage].label
export const formatReturnStageAction = (stage: ReturnStage) => stages[stage].action
export const getNextReturnStage = (stage: ReturnStage): ReturnStage => stages[stage].next

/** A stage is kept as a tag, and the last one also says that the return is over. */
export const buildReturnStagePatch = ({ tags }: Tagged, stage: ReturnStage) => ({
  tags: setReturnStageTag(tags, stage),
  return_resolved: stage === 'refunded',
})

export function setReturnStageTag(tags: readonly string[] | null | undefined, stage: ReturnStage) {
  const others = (tags ?? []).filter((tag) => !tag.startsWith(stageTagPrefix))
  return stage === 'needed' ? others : [...others, stageTagPrefix + stage]
}

type Returnable = Pick<Item, 'is_extra_expense' | 'status' | 'purchased_by_other' | 'return_by'>

export const selectReturnableItems = <T extends Returnable>(items: readonly T[]) =>
  items.filter(
    (item) =>
      !item.is_extra_expense && item.status === 'bought' && !item.purchased_by_other && item.return_by,
  )
