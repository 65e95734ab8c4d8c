import { BackendError } from '~/app/core/backend/backend-error'
import { failureKind } from '~/app/core/recovery/failure-kind'
import type { Item } from '../records'

/** What became of a save: the row as it is now, or why there is none. */
export type SaveResult<Saved> = { ok: true; saved: Saved } | SaveFailure

export interface SaveFailure {
  ok: false
  /**
   * `failed`: nothing was saved. `unconfirmed`: it may have been, the answer never came. `overtaken`: somebody
   * else changed the row first, and nothing was saved. `gone`: the row isn't there any more. `waiting`: nothing was
   * saved for want of a connection, and a form is sent again by itself.
   */
  why: 'failed' | 'unconfirmed' | 'overtaken' | 'gone' | 'waiting'
  error?: unknown
  /** What a form says about it, where it knows better than the general words. */
  message?: string
  /** Looks for what may have been saved, and saves it where it isn't there. */
  finish?: () => Promise<SaveResult<unknown>>
}

/**
 * For a form over a gift: somebody was shown a similar one and chose that. The gift in the form stayed as it was, and so
 * does what is typed.
 */
export function unlessAnother(result: SaveResult<Item>, edited: Item | null): SaveResult<Item> {
  if (!result.ok || !edited || result.saved.id === edited.id) return result
  const message = `“${edited.name}” was not changed, since you chose the gift you have already. What you typed is still here.`
  return { ok: false, why: 'failed', message }
}

export async function resultOf<Saved>(write: () => Promise<Saved>): Promise<SaveResult<Saved>> {
  try {
    return { ok: true, saved: await write() }
  } catch (error) {
    return { ok: false, why: reasonOf(error), error }
  }
}

export function reasonOf(error: unknown) {
  const kind = failureKind(error)
  if (kind === 'lost race') return 'overtaken'
  if (kind === 'gone') return 'gone'
  const isRefused = error instanceof BackendError && !!error.status && error.status < 500
  return isRefused ? 'failed' : 'unconfirmed'
}
