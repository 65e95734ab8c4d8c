import type { Item } from '../records'

/** A gift that was saved, and how to take that back where this call brought it about. */
export interface Outcome {
  item: Item
  undo?: () => Promise<unknown>
  /** Whether it is new to its plan, or was there and is now to buy or bought because of this call. */
  news?: 'added' | 'moved' | null
}

/** Saves a gift for each group of people in turn. When one fails, those before it are taken back. */
export async function saveAllOrNone(groups: string[][], save: (group: string[]) => Promise<Outcome>) {
  const outcomes: Outcome[] = []
  try {
    for (const group of groups) outcomes.push(await save(group))
  } catch (error) {
    await Promise.allSettled(outcomes.map((outcome) => outcome.undo?.()))
    throw error
  }
  return outcomes
}
