import { kin } from '~/app/core/text/kin'
import type { Room } from '~/app/planning/records'
import { cleanSharedTitle } from '../shared-text/shared-title'
import { splitTextLines } from '../shared-text/text-lines'
import type { ImportQueueRow } from './import-queue'
import { shopPattern } from './shop-lines'

type Person = Pick<Room, 'id' | 'name'>

/**
 * What a text says of a gift, to be saved with it. The queue doesn't show that, and whoever sees a gift may not know of
 * somebody else's: where a text names others, nothing is kept.
 */
export function ownNotes(
  { name, notes, person }: ImportQueueRow,
  room: Person | undefined,
  people: readonly Person[],
) {
  const lines = splitTextLines(notes)
  const isOwn = (line: string) => line.includes(name.trim()) || name.includes(cleanSharedTitle(line))
  const text = lines.length > 1 ? lines.filter(isOwn).join('\n') : notes.trim()
  return namesOthers(text, people, room, person) ? '' : text
}

/** Whether a picture tells nothing of others, so that it can stay with what came in with it: it may show a whole list. */
export function isPictureForOne(rows: readonly ImportQueueRow[], people: readonly Person[]) {
  const [first] = rows
  const room = people.find(({ id }) => id === first?.roomId)
  return rows.every(
    (row) =>
      (row === first || (room && row.roomId === room.id)) &&
      (isShopPage(row.notes) ||
        !namesOthers(`${row.name} ${row.notes}`, people, room, `${row.person ?? ''} ${crowds}`)),
  )
}

/** Its "Gifts for Mum" says nothing of our own. */
const isShopPage = (text: string) => splitTextLines(text).some((line) => shopPattern.test(line))
/** "Fun for the whole family" stands on many a box. */
const crowds = 'children everyone family friends kids'

/** A text may call whom its gift is for otherwise than the household does. */
function namesOthers(text: string, people: readonly Person[], room?: Person, calledHere = '') {
  const own = new Set(wordsOf(room?.name ?? ''))
  const called = new Set(wordsOf(calledHere))
  const others = new Set(people.flatMap(({ name }) => wordsOf(name)))
  return wordsOf(text).some(
    (word) => !own.has(word) && (others.has(word) || (kin.test(word) && !called.has(word))),
  )
}

/** "Mum's and Dad's" as "mum" and "dad" */
const wordsOf = (text: string) =>
  (text.toLowerCase().match(/\p{L}+/gu) ?? [])
    .filter((word) => !['and', 'the', 's'].includes(word))
    .flatMap((word) => [word, word.replace(/s$/, '')])
