import { asCaller } from '~/server/database/as-caller'
import { service } from '~/server/service'
import type {
  ArchiveSummary,
  NeedsSortingAction,
  NeedsSortingList,
  NeedsSortingTarget,
} from './finished-plans'

interface Caller {
  userId: string
}

export const readNeedsSorting = async (householdId: string, caller: Caller) =>
  (await ask<NeedsSortingList>(caller, 'api.list_needs_sorting($1)', householdId)) ?? {
    items: [],
    targets: [],
  }

export const readArchiveSummaries = async (householdId: string, caller: Caller) =>
  (await ask<ArchiveSummary[]>(caller, 'api.list_archive_summaries($1)', householdId)) ?? []

interface Decision {
  householdId: string
  itemId: string
  action: NeedsSortingAction
  target: NeedsSortingTarget | null
}

export async function sortGift({ householdId, itemId, action, target }: Decision, caller: Caller) {
  const decision = [householdId, itemId, action, target && JSON.stringify(target)]
  await ask(caller, 'api.resolve_needs_sorting($1, $2, $3, $4)', ...decision)
}

async function ask<Answer>({ userId }: Caller, procedure: string, ...values: unknown[]) {
  const { database } = await service()
  const [row] = await asCaller(database, userId, (query) =>
    query<{ answer: Answer }>(`select ${procedure} as answer`, values),
  )
  return row?.answer
}
