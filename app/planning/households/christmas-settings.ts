/*
 * Changes a household's Christmas settings in two ways: the onboarding flag is updated directly,
 * on condition that the row still has the revision the caller last saw, while the step to another
 * year is left to a backend procedure.
 */
import { call, updateRows } from '~/app/core/backend/data'
import { dataIntegrityConflict, requireRevision } from '~/app/core/data-integrity/data-integrity'
import type { ChristmasSettings } from '../records'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    rollover_christmas: unknown
  }
}

export async function updateChristmasSettings(
  householdId: string,
  patch: Pick<ChristmasSettings, 'onboarding_completed'>,
  expectedUpdatedAt: string | null | undefined,
) {
  const revision = requireRevision(expectedUpdatedAt, 'christmas-settings')
  // The revision is part of the filter, so a row whose updated_at has moved on matches nothing,
  // and the empty result becomes the conflict thrown below.
  const where = { household_id: householdId, updated_at: revision }
  const [settings] = await updateRows('christmas_settings', patch, where)
  if (!settings) throw dataIntegrityConflict('christmas-settings')
  return settings
}

/** Starts the next Christmas; budgets begin at nothing unless they are kept. */
export const rolloverChristmas = (householdId: string, nextYear: number, keepBudgets: boolean) =>
  call('rollover_christmas', {
    _household_id: householdId,
    _next_year: nextYear,
    _keep_budgets: keepBudgets,
  })
