/** A plan that a gift can move to, as the server named it: only its label means anything to a page. */
export interface NeedsSortingTarget {
  kind: string
  id: string
  label: string
}

export const needsSortingTargetKey = ({ kind, id }: NeedsSortingTarget) => `${kind}:${id}`

export type NeedsSortingAction =
  'move_next_occurrence' | 'move_another_occasion' | 'save_as_idea' | 'keep_not_bought' | 'remove'

/** A gift that nobody had bought when its plan was over. */
export interface NeedsSortingItem {
  itemId: string
  name: string
  /** The plan it comes from. */
  sourceLabel: string
  /** The next time its own plan comes round. */
  suggestedTarget?: NeedsSortingTarget | null
}

export interface NeedsSortingList {
  items: NeedsSortingItem[]
  targets: NeedsSortingTarget[]
}

/** What became of a finished plan, with amounts in pounds. */
export interface ArchiveSummary {
  id: string
  title: string
  /** The day it finished, YYYY-MM-DD. */
  dateLabel: string
  giftCount: number
  boughtCount: number
  purchased: number
  refunded: number
  netSpent: number
  trackedSaving: number
  unpricedBoughtCount: number
  notBoughtCount: number
  needsSortingCount: number
}
