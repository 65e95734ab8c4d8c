/** Something that was saved, for the parts of the system that act on it. */
export type Saved =
  | { what: 'person' | 'gift'; householdId: string }
  /** Where a gift comes from changed, or whether it is still to buy. */
  | { what: 'offer'; itemId: string }
  /** A captured idea found its person. */
  | { what: 'sorted idea'; householdId: string; occasion: 'christmas' | 'birthday' | null }

type FollowUp = (saved: Saved) => unknown

const followUps = new Set<FollowUp>()

/** Has something done after each save. Nobody waits for it, and its failure stays its own. */
export function afterSaving(followUp: FollowUp) {
  followUps.add(followUp)
  return () => void followUps.delete(followUp)
}

export function tellSaved(saved: Saved) {
  for (const followUp of followUps) {
    Promise.resolve(saved)
      .then(followUp)
      .catch((error) => console.warn(`What follows a saved ${saved.what} failed`, error))
  }
}
