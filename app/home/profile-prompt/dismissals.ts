/*
 * Reads and stores which profile questions a household has answered with "Not now". Each dismissal
 * is a row that names the household, the person and the prompt key, marked with one field value
 * that both the read and the insert use.
 */
import { queryOptions } from '@tanstack/react-query'
import { insertRows, readRows } from '~/app/core/backend/data'
import { isProfilePromptKey, type ProfilePromptDismissal, type ProfilePromptKey } from './choose-prompt'

/**
 * Reading filters on the same value that writing stores; if the two differed, saved dismissals
 * would not be found.
 */
const field = 'person_profile_helper'

export const profilePromptDismissalsQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['person-profile-helper-dismissals', householdId],
    queryFn: () => listProfilePromptDismissals(householdId),
  })

async function listProfilePromptDismissals(householdId: string): Promise<ProfilePromptDismissal[]> {
  // Newest first with a limit: past 500 rows the oldest dismissals drop out, and their questions
  // can come up again.
  const rows = await readRows('gift_memory_prompt_dismissals', {
    columns: ['room_id', 'suggestion'],
    where: { household_id: householdId, field },
    order: [{ by: 'created_at', descending: true }],
    limit: 500,
  })
  // Rows with an unknown suggestion are dropped rather than passed on as a key.
  return rows.flatMap(({ room_id, suggestion }) =>
    isProfilePromptKey(suggestion) ? [{ roomId: room_id, key: suggestion }] : [],
  )
}

/**
 * Errors are not caught here, so the caller can tell that nothing was confirmed as saved.
 */
export async function dismissProfilePrompt(householdId: string, roomId: string, key: ProfilePromptKey) {
  await insertRows(
    'gift_memory_prompt_dismissals',
    { household_id: householdId, room_id: roomId, field, suggestion: key },
    { returning: [] },
  )
}
