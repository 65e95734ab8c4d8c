import type { TableRequest } from '~/app/core/backend/request'

/** The page that asks for permission says "view and add". Whatever isn't named here is closed to applications. */
export const appsMayAsk = (table: string, asked: TableRequest) =>
  asked.action === 'read' || (asked.action === 'insert' && table === 'rooms' && !asked.onConflict)

export const appsMayCall = (procedure: string) => viewOrAdd.has(procedure)

const viewOrAdd = new Set([
  'ensure_default_household',
  'open_planning',
  'list_my_households',
  'get_planning_change_version',
  'get_household_gift_claims',
  'list_upcoming_occasion_item_ids',
  'create_item_with_recipients_atomic',
  'create_upcoming_occasion_item_atomic',
])
