import { nextTask } from '../next-task'
import { deviceStorage } from './device-storage'

/** A phone needs a tenth of a second to keep a megabyte at once, and a tenth of that in pieces of this length. */
const PIECE = 100_000

/** Devices keep about five million characters. Of a longer text there is no room for two. */
const LONGEST_IN_PIECES = 2_000_000

/** What stands in place of a text whose pieces lie in a folder of their own. */
const inPieces = /^in (\d+) pieces: (.+)$/

/**
 * Keeps a text of any length on this device, unless it may not any more by then. It takes the place of the one before
 * at once, when it is whole. Returns whether it did.
 */
export async function writeLongText(name: string, parts: string[], mayWrite: () => boolean) {
  const length = parts.reduce((sum, part) => sum + part.length, 0)
  const folder = `${piecesOf(name)}${Math.random()}/`
  const text =
    length > PIECE && length <= LONGEST_IN_PIECES
      ? await writePieces(folder, parts, mayWrite)
      : parts.join('')
  const isWritten = text !== null && mayWrite() && deviceStorage.write(name, text)
  tidyUp(name)
  return isWritten
}

/** Removes what a tab left that was closed while it wrote, too. */
function tidyUp(name: string) {
  const folder = deviceStorage.read(name)?.match(inPieces)?.[2]
  for (const piece of deviceStorage.names(piecesOf(name))) {
    if (!folder || !piece.startsWith(folder)) deviceStorage.remove(piece)
  }
}

/** Returns what to keep in place of the text, or null where not all of it could be kept. */
async function writePieces(folder: string, parts: string[], mayWrite: () => boolean) {
  let count = 0
  let piece = ''
  for (const [place, part] of parts.entries()) {
    piece += part
    if (piece.length < PIECE && place < parts.length - 1) continue
    if (!mayWrite() || !deviceStorage.write(folder + count, piece)) return null
    count++
    piece = ''
    await nextTask()
  }
  // Another tab that was done first has tidied up.
  return deviceStorage.names(folder).length === count ? `in ${count} pieces: ${folder}` : parts.join('')
}

export function readLongText(name: string) {
  const text = deviceStorage.read(name)
  const [, count, folder] = text?.match(inPieces) ?? []
  if (!folder) return text
  const pieces = Array.from({ length: Number(count) }, (_, place) => deviceStorage.read(folder + place))
  return pieces.includes(null) ? null : pieces.join('')
}

export function removeLongText(name: string) {
  deviceStorage.remove(name)
  deviceStorage.removeAll(piecesOf(name))
}

const piecesOf = (name: string) => `${name}/`
