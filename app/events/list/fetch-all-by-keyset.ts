import { readRows } from '~/app/core/backend/data'
import type { Where } from '~/app/core/backend/request'
import type { Tables } from '~/app/core/backend/tables'

type EventTable = Exclude<keyof Tables & `my_event_${string}`, 'my_event_payday_budgets'>

/** All of somebody's own rows, in the order of their ids. */
export function readAllRows<T extends EventTable, Chosen extends keyof Tables[T] & string>(
  table: T,
  columns?: Chosen[],
  where: Where = {},
) {
  return fetchAllByKeyset((cursor, limit) =>
    readRows<T, Chosen>(table, {
      columns,
      where: cursor === null ? where : { ...where, id: { above: cursor } },
      order: [{ by: 'id' }],
      limit,
    }),
  )
}

/**
 * Every row, page after page. Pages follow each other by id, so rows that are added meanwhile push none aside; should
 * the order break nevertheless, nothing is shown in place of half a list.
 */
export async function fetchAllByKeyset<Row>(
  fetchPage: (cursor: string | null, pageSize: number) => Promise<Row[]>,
  { pageSize = 500, maximumRows = 20_000 } = {},
) {
  const isSound = Number.isSafeInteger(pageSize) && pageSize >= 1 && pageSize <= 1000
  if (!isSound || !Number.isSafeInteger(maximumRows) || maximumRows < pageSize) {
    throw new Error('Invalid private pagination settings.')
  }
  const rows: Row[] = []
  let cursor: string | null = null
  while (true) {
    const page: Row[] = await fetchPage(cursor, pageSize).catch(refuse)
    if (!Array.isArray(page) || page.length > pageSize) refuse()
    for (const row of page) {
      const { id }: { id?: unknown } = Object(row)
      if (typeof id !== 'string' || id <= (cursor ?? '')) {
        throw new Error('Event records changed while loading. Please refresh.')
      }
      cursor = id
    }
    if (rows.length + page.length > maximumRows) {
      throw new Error('This event collection exceeds the current safe loading limit.')
    }
    if (page.length === 0) return rows
    rows.push(...page)
  }
}

function refuse(cause?: unknown): never {
  throw new Error("We couldn't load all your events. Please try again.", { cause })
}
