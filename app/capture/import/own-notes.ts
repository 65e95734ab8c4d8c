import { kin } from '~/app/core/text/kin'
import { extractProductUrls } from '~/app/products/links/product-url'
import { everyPrice } from '../shared-text/shared-price'
import { cleanSharedTitle } from '../shared-text/shared-title'
import { splitTextLines } from '../shared-text/text-lines'
import type { ImportQueueRow } from './import-queue'

type Person = { name: string }
type Row = Pick<ImportQueueRow, 'name' | 'notes' | 'person'>

/**
 * What a text says of a gift, to be saved with it. The queue doesn't show that, and whoever sees a gift may not know of
 * somebody else's: where a text may tell of one, nothing is kept.
 */
export function ownNotes(
  { name, notes, person = '' }: Row,
  room: Person | undefined,
  people: readonly Person[],
) {
  const lines = splitTextLines(notes)
  const isOwn = (line: string) => line.includes(name.trim()) || name.includes(cleanSharedTitle(line))
  const text = lines.length > 1 ? lines.filter(isOwn).join('\n') : notes.trim()
  const own = new Set(wordsOf(room?.name ?? ''))
  const others = new Set(people.flatMap((other) => wordsOf(other.name)))
  const told = new Set(wordsOf(person))
  const isOther = (word: string) =>
    !own.has(word) && (others.has(word) || (kin.test(word) && !told.has(word)))
  const tellsOfOthers =
    wordsOf(text).some(isOther) ||
    anotherLabel.test(text) ||
    (text.match(everyPrice)?.length ?? 0) > 1 ||
    extractProductUrls(text, 2).length > 1
  return tellsOfOthers ? '' : text
}

/** "Mum's and Dad's" as "mum" and "dad" */
const wordsOf = (text: string) =>
  (text.toLowerCase().match(/\p{L}+/gu) ?? [])
    .filter((word) => !['and', 'the', 's'].includes(word))
    .flatMap((word) => [word, word.replace(/s$/, '')])

/** "scarf / Petra - watch" */
const anotherLabel = /\s\p{Lu}\p{L}+(?:\s?:|\s[-–—]|['’]s)\s/u
