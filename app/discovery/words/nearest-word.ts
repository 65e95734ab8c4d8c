/**
 * The word that somebody most likely meant: one letter differs, is missing, too many or changed places, or more where it
 * sounds the same, since people write by ear: "neckless". "Disney" is no dinner, and "Warhammer" no warmer.
 */
export function nearestWord(typed: string, known: Iterable<string>) {
  const sound = soundOf(typed)
  const isTelling = typed.length > 5 && sound.length > 3
  let nearest: { word: string; away: number } | undefined
  for (const word of known) {
    if (word[0] !== typed[0] || Math.abs(word.length - typed.length) > 2) continue
    const away = distance(typed, word)
    if (away > (isTelling && soundOf(word) === sound ? 3 : 1)) continue
    if (away < (nearest?.away ?? Infinity)) nearest = { word, away }
  }
  return nearest?.word
}

/** Its consonants, as they are spoken. */
const soundOf = (word: string) =>
  word
    .replace(/ph/g, 'f')
    .replace(/c(?=[eiy])|z/g, 's')
    .replace(/c|q/g, 'k')
    .replace(/(?<=.)[aeiouhwy]/g, '')
    .replace(/(.)\1+/g, '$1')

function distance(one: string, other: string) {
  let [before, last]: number[][] = [[], Array.from({ length: other.length + 1 }, (_, place) => place)]
  for (let i = 1; i <= one.length; i++) {
    const row = [i]
    for (let j = 1; j <= other.length; j++) {
      const isSame = one[i - 1] === other[j - 1]
      const isSwapped = one[i - 1] === other[j - 2] && one[i - 2] === other[j - 1]
      const ways = [at(last, j) + 1, at(row, j - 1) + 1, at(last, j - 1) + (isSame ? 0 : 1)]
      row.push(Math.min(...ways, isSwapped ? at(before, j - 2) + 1 : Infinity))
    }
    ;[before, last] = [last, row]
  }
  return at(last, other.length)
}

const at = (row: number[] | undefined, place: number) => row?.[place] ?? Infinity
