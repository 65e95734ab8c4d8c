import { distinctIds } from '../people/recipient-selection'
import { OCCASION_BIRTHDAY } from '../plans/planning-mode'

/** A birthday gift is for one person, any other for as many as like. */
export type RecipientSelectionMode = 'single' | 'multiple'

export const getRecipientSelectionMode = (occasion: unknown): RecipientSelectionMode =>
  occasion === OCCASION_BIRTHDAY ? 'single' : 'multiple'

/** Who is chosen after this person was pressed. */
export function toggleRecipient(chosen: readonly string[], personId: string, mode: RecipientSelectionMode) {
  const others = chosen.filter((id) => id !== personId)
  if (mode === 'single') return chosen.length === 1 && !others.length ? [] : [personId]
  return others.length < chosen.length ? others : [...chosen, personId]
}

export const normaliseRecipientSelection = (ids: readonly unknown[], mode: RecipientSelectionMode) =>
  distinctIds(ids).slice(0, mode === 'single' ? 1 : undefined)
