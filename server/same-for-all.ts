import type { Database } from './database/database'
import { service } from './service'

interface Kept<Answer> {
  state: string
  until: number
  answer: Promise<Answer>
}

/** Keeps an answer that is the same for everybody, for so many milliseconds and while the given state is the same. */
export function sameForAll<Answer>(longest = Number.POSITIVE_INFINITY) {
  const kept = new WeakMap<Database, Kept<Answer>>()
  return async (find: () => Promise<Answer>, state = '') => {
    const { database } = await service()
    const known = kept.get(database)
    if (known?.state === state && performance.now() < known.until) return known.answer
    const answer = find()
    kept.set(database, { state, until: performance.now() + longest, answer })
    answer.catch(() => kept.delete(database))
    return answer
  }
}
