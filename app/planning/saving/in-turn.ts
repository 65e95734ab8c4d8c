import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import type { Item } from '../records'

/**
 * Does something to a gift once all that was asked of it before is done. The work is given the gift as that left
 * it, so that nobody's own presses stand in their way. What others changed meanwhile still does.
 */
export const inTurn = turnsOf<Item>()

/** The same for rows of another kind. */
export function turnsOf<Row extends { id: string; updated_at: string }>() {
  const turns = new Map<string, Promise<unknown>>()
  /** What became of each revision that was changed here. */
  const successors = new Map<string, Row>()
  clearOnSignOut(() => successors.clear())

  const revisionOf = ({ id, updated_at }: Row) => `${id} ${updated_at}`
  const latest = (row: Row): Row => {
    const successor = successors.get(revisionOf(row))
    return successor ? latest(successor) : row
  }

  return (seen: Row, work: (now: Row) => Promise<Row>) => {
    const turn = (turns.get(seen.id) ?? Promise.resolve()).then(async () => {
      const now = latest(seen)
      const saved = await work(now)
      if (saved.id === now.id && saved.updated_at > now.updated_at) successors.set(revisionOf(now), saved)
      return saved
    })
    const end = turn
      .catch(() => {})
      .then(() => {
        if (turns.get(seen.id) === end) turns.delete(seen.id)
      })
    turns.set(seen.id, end)
    return turn
  }
}
