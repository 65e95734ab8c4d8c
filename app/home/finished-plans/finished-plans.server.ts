/*
 * Asks the database, on behalf of the caller, for the finished-plan lists and passes on what was
 * decided about a gift. The reads turn a null answer into empty lists, so whoever uses them can go
 * straight to `items` or `length`.
 */
import { ask, type Caller } from '~/server/ask'
import type {
  ArchiveSummary,
  NeedsSortingAction,
  NeedsSortingList,
  NeedsSortingTarget,
} from './finished-plans'

declare module '~/server/database/call' {
  interface Answers {
    'api.list_needs_sorting': NeedsSortingList | null
    'api.list_archive_summaries': ArchiveSummary[] | null
  }
}

export const readNeedsSorting = async (householdId: string, caller: Caller) =>
  (await ask(caller, 'api.list_needs_sorting', { _household_id: householdId })) ?? {
    items: [],
    targets: [],
  }

export const readArchiveSummaries = async (householdId: string, caller: Caller) =>
  (await ask(caller, 'api.list_archive_summaries', { _household_id: householdId })) ?? []

interface Decision {
  householdId: string
  itemId: string
  action: NeedsSortingAction
  target: NeedsSortingTarget | null
}

/**
 * Returns nothing; when `ask` rejects, so does this, and that is how a failure reaches whoever
 * called it.
 */
export async function sortGift({ householdId, itemId, action, target }: Decision, caller: Caller) {
  await ask(caller, 'api.resolve_needs_sorting', {
    _household_id: householdId,
    _item_id: itemId,
    _action: action,
    _target: target,
  })
}
