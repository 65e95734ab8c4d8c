import type { TableRequest } from '~/app/core/backend/request'

/**
 * The page that asks for permission says "view and add to your plans". Whatever isn't named here is closed to
 * applications, and so is all that we build from now on.
 */
export const appsMayAsk = (table: string, asked: TableRequest) =>
  (asked.action === 'read' && plans.has(table)) ||
  (asked.action === 'insert' && table === 'rooms' && !asked.onConflict)

export const appsMayCall = (procedure: string) => viewOrAdd.has(procedure)

const plans = new Set([
  'households',
  'christmas_settings',
  'birthday_settings',
  'birthday_plans',
  'birthday_party_expenses',
  'upcoming_occasions',
  'traditions',
  'tradition_occurrences',
  'rooms',
  'items',
  'quick_notes',
])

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
