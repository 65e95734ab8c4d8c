import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import type { Item } from '../records'

const turns = new Map<string, Promise<unknown>>()
/** What became of each revision of a gift that was changed here. */
const successors = new Map<string, Item>()

clearOnSignOut(() => successors.clear())

/**
 * Does something to a gift once all that was asked of it before is done. The work is given the gift as that left
 * it, so that nobody's own presses stand in their way. What others changed meanwhile still does.
 */
export function inTurn(seen: Item, work: (now: Item) => Promise<Item>) {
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

function latest(gift: Item): Item {
  const successor = successors.get(revisionOf(gift))
  return successor ? latest(successor) : gift
}

const revisionOf = ({ id, updated_at }: Item) => `${id} ${updated_at}`
