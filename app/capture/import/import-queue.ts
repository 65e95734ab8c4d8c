import { knownAmount } from '~/app/core/money/known-amount'
import { newId } from '~/app/core/new-id'
import type { CaptureSource } from '~/app/planning/gifts/capture-sources'
import { type GiftDraft, giftDraftDedupeKey } from '../shared-text/gift-draft'
import { parseSharedPrice } from '../shared-text/shared-price'

/** A gift that was found and waits to be imported. */
export interface ImportQueueRow extends GiftDraft {
  /** Whether it is imported with the others. */
  selected: boolean
  /** Who it is for; null until somebody decides. */
  roomId: string | null
  /** `idle`: its link waits to be looked up. `check`: somebody should look at it again. */
  state: 'idle' | 'loading' | 'ready' | 'check'
  message: string
  source: CaptureSource
  /** The picture it was shared with, where another one is on the page by now. */
  photo?: File
}

/** What may be no gift waits for somebody to choose it. */
export const toQueueRows = (
  drafts: readonly (GiftDraft & { isDoubtful?: boolean | undefined })[],
  source: CaptureSource,
) =>
  drafts.map(
    ({ isDoubtful, ...draft }): ImportQueueRow => ({
      ...draft,
      selected: !isDoubtful,
      roomId: null,
      source,
      ...(draft.url
        ? { state: 'idle', message: 'Waiting to check the product link' }
        : isDoubtful
          ? { state: 'check', message: 'This may be no gift. Tick it to import it too.' }
          : { state: 'ready', message: 'Review before importing' }),
    }),
  )

/** The queue with what is new, as far as there is room. Ids are unique, also of texts that were added at different times. */
export function mergeIntoQueue(
  queue: readonly ImportQueueRow[],
  found: readonly ImportQueueRow[],
  limit = 30,
): ImportQueueRow[] {
  const merged = [...queue]
  const keys = new Set(queue.map(giftDraftDedupeKey))
  for (const row of found) {
    const key = giftDraftDedupeKey(row)
    if (keys.has(key) || merged.length >= limit) continue
    keys.add(key)
    const isTaken = merged.some(({ id }) => id === row.id)
    merged.push(isTaken ? { ...row, id: newId() } : row)
  }
  return merged
}

/** What found no room in the queue, as a text that can be pasted again. */
export function textWithoutRoom(queue: readonly ImportQueueRow[], found: readonly ImportQueueRow[]) {
  const keys = new Set(queue.map(giftDraftDedupeKey))
  const left = found.filter((row) => !keys.has(giftDraftDedupeKey(row)))
  return [...new Set(left.map(pastedText))].join('\n')
}

/** A price may have stood on a line of its own. */
function pastedText({ name, notes, price }: ImportQueueRow) {
  const text = notes || name
  return price && !parseSharedPrice(text) ? `${text} £${price}` : text
}

/** The rows to look up next, so that no more than these run at a time. */
export function pickRowsToFetch(queue: readonly ImportQueueRow[], limit = 3) {
  const running = queue.filter(({ url, state }) => url && state === 'loading').length
  const waiting = queue.filter(({ url, state }) => url && state === 'idle')
  return waiting.slice(0, Math.max(0, limit - running))
}

/** A price as it was typed: null for none, undefined for what is no amount. */
export function importPrice(typed: string) {
  return typed.trim() ? (knownAmount(typed) ?? undefined) : null
}
