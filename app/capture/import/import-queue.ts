import { knownAmount } from '~/app/core/money/known-amount'
import { newId } from '~/app/core/new-id'
import type { CaptureSource } from '~/app/planning/gifts/capture-sources'
import { extractProductUrls } from '~/app/products/links/product-url'
import { type GiftDraft, giftDraftDedupeKey } from '../shared-text/gift-draft'
import { readAtOnce } from '../shared-text/text-lines'
import type { PurchaseInText } from './purchase-in-text'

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
  /** The line of the text where it stood, and the one above that says what it means. */
  place?: number | undefined
  head?: number | undefined
  /** Whom that text names for it. */
  person?: string | undefined
  /** Whether that text says that it is bought. */
  purchase?: PurchaseInText
}

/** What a text names, before somebody looks at it. */
export interface FoundDraft
  extends GiftDraft,
    Pick<ImportQueueRow, 'place' | 'head' | 'person' | 'purchase'> {
  roomId?: string | null
  isDoubtful?: boolean | undefined
}

/** What may be no gift waits for somebody to choose it. */
export const toQueueRows = (drafts: readonly FoundDraft[], source: CaptureSource) =>
  drafts.map(
    ({ isDoubtful, roomId = null, ...draft }): ImportQueueRow => ({
      ...draft,
      selected: !isDoubtful && draft.purchase !== 'unclear',
      roomId,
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
  // What nobody ticked would leave no room for ever.
  const isStuck = queue.length >= limit && !queue.some(({ selected }) => selected)
  const known = isStuck ? [] : queue
  const merged = [...known]
  const keys = new Set(known.map(keyOf))
  for (const row of found) {
    const key = keyOf(row)
    if (keys.has(key)) continue
    if (merged.length >= limit) return withoutLine(merged, known.length, row)
    keys.add(key)
    const isTaken = merged.some(({ id }) => id === row.id)
    merged.push(isTaken ? { ...row, id: newId() } : row)
  }
  return merged
}

/** Two people may get the same. */
const keyOf = (row: ImportQueueRow) => [row.person, giftDraftDedupeKey(row)].join('|')

/** Of a line with several gifts, all come in or none, or the rest of it could only be added together with them. */
function withoutLine(merged: ImportQueueRow[], known: number, { place }: ImportQueueRow) {
  const whole = merged.filter((row, at) => at < known || place === undefined || row.place !== place)
  return whole.length > 0 ? whole : merged
}

/** What found no room in the queue, as it was written: from there on, below what says for whom it is or what it means. */
export function textWithoutRoom(
  queue: readonly ImportQueueRow[],
  found: readonly ImportQueueRow[],
  text: string,
) {
  const keys = new Set(queue.map(keyOf))
  const lines = text.split('\n')
  const waiting = found.filter((row) => !keys.has(keyOf(row)))
  const [first] = waiting
  const place = first
    ? (first.place ?? lines.findIndex((line) => extractProductUrls(line).includes(first.url ?? '')))
    : readAtOnce(text).split('\n').length
  const left = lines.slice(Math.max(0, place))
  if (!left.some((line) => line.trim())) return ''
  // Of a line with more gifts than the queue has room for, each that waits gets its own.
  if (first && queue.every((row) => row.place === place))
    left.splice(0, 1, ...waiting.flatMap((row) => (row.place === place ? row.notes || row.name : [])))
  const { head = place } = first ?? found.at(-1) ?? {}
  const above = lines.slice(head, head < place ? head + 1 : head)
  // In a table, people often stand only beside their first gift.
  const { person = '' } = first ?? {}
  const isNamed = [...above, left[0]].some((line) => line?.includes(person))
  return [...above, ...(isNamed ? [] : [person]), ...left].join('\n').trimEnd()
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
