import { call, deleteRows, insertRows, onlyRow, readRows, updateRows } from '~/app/core/backend/data'
import { newId } from '~/app/core/new-id'
import { cleanupDraftsForOccasion } from '~/app/planning/drafts/clean-up-drafts'
import { checkUpcomingOccasionRow } from '~/app/planning/plans/upcoming-occasions'
import { type UpcomingOccasionInput, validateUpcomingOccasionInput } from '../occasion-input'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    finish_undated_upcoming_occasion: boolean | null
  }
}

/**
 * Adds an occasion. A form that names its id may try again after an answer got lost: the occasion that is there by
 * then is brought to what the form says, not added twice.
 */
export async function createUpcomingOccasion(
  householdId: string,
  input: UpcomingOccasionInput,
  id: string = newId(),
) {
  const values = { id, household_id: householdId, ...valuesOf(input) }
  const onConflict = { columns: ['id' as const], existing: 'keep' as const }
  const [added] = await insertRows('upcoming_occasions', values, { onConflict })
  return added ? checkUpcomingOccasionRow(added) : updateUpcomingOccasion(householdId, id, input)
}

/** Changes an occasion that isn't over. Of two people who change it, the last has their way. */
export async function updateUpcomingOccasion(
  householdId: string,
  occasionId: string,
  input: UpcomingOccasionInput,
) {
  const values = valuesOf(input.occasionDate ? input : { ...input, recurrenceRule: 'none' })
  return checkUpcomingOccasionRow(
    onlyRow(await updateRows('upcoming_occasions', values, stillOpen(householdId, occasionId))),
  )
}

/**
 * Deletes an occasion that isn't over. One that is gone already is as good as deleted, also when only the answer got
 * lost; one with gifts is refused.
 */
export async function deleteUpcomingOccasion(householdId: string, occasionId: string) {
  await deleteRows('upcoming_occasions', stillOpen(householdId, occasionId)).catch(async (failure) => {
    if ((await look(householdId, occasionId)) !== null) throw failure
  })
  await cleanupDraftsForOccasion(occasionId)
}

/**
 * Ends an occasion that no date ends. What nobody bought for it then waits to be sorted. One that is over already is as
 * good as finished: somebody else was quicker, or the answer got lost.
 */
export async function finishUndatedUpcomingOccasion(householdId: string, occasionId: string) {
  let failure: unknown = new Error('This undated occasion is no longer available to finish.')
  const isFinished = await call('finish_undated_upcoming_occasion', {
    _household_id: householdId,
    _occasion_id: occasionId,
  }).catch((error) => {
    failure = error
  })
  if (!isFinished && !(await look(householdId, occasionId))?.archived_at) throw failure
  await cleanupDraftsForOccasion(occasionId)
}

/** The occasion as it is now, or null when it is gone; nothing when nobody can tell. */
const look = (household_id: string, id: string) =>
  readRows('upcoming_occasions', { where: { household_id, id } }).then(
    ([occasion]) => occasion ?? null,
    () => undefined,
  )

function valuesOf(input: UpcomingOccasionInput) {
  const { cleanName, occasionDate, occasionType, recurrenceRule } = validateUpcomingOccasionInput(input)
  return {
    name: cleanName,
    occasion_date: occasionDate,
    occasion_type: occasionType,
    recurrence_rule: recurrenceRule,
  }
}

const stillOpen = (householdId: string, occasionId: string) => ({
  id: occasionId,
  household_id: householdId,
  archived_at: null,
})
