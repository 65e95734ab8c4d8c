import { kin } from '~/app/core/text/kin'
import {
  behindGiving,
  capitalised,
  is,
  isCapital,
  isCounted,
  isFrom,
  isMark,
  isSomebody,
  nameOf,
  skip,
  textOf,
  type Word,
  wordOf,
} from './gift-words'

const needsName = /^(?:aunt|aunty|auntie|uncle|mrs?\.?|ms|miss|dr\.?)$/
const places =
  /^(?:in law|(?:from|at) (?:school|work|nursery|church|gymnastics|swimming|football|dance|brownies|playgroup))$/
/** They give things, too. */
export const nextDoor = 'next door'
const isPair = (word: Word | undefined) => /^[-:(/]$/.test(word?.lower ?? '')
const isBehindNames = (word: Word | undefined) =>
  isMark(word) || is(word, 'joint', 'giving', 'making', 'filler', 'remark', 'addition')

interface Names extends Word {
  giver: string
  /** The place behind them. */
  end: number
}

/** Knows the household's people and the words for relatives, and makes one word of those who give together. */
export class Givers {
  readonly #names: ReadonlySet<string>
  readonly #person: string
  /** Whether names or gifts come first in this list: "Sam - Lego" or "Lego - Sam". */
  #isNameFirst?: boolean

  constructor(names: ReadonlySet<string>, person: string) {
    this.#names = names
    this.#person = nameOf(person)
  }

  /** Puts everybody who gave or got something into one word, and tells where their gift stands. */
  findIn(words: Word[]) {
    const found: Word[] = []
    const lastFrom = words.findLastIndex(isFrom)
    for (let at = 0; at < words.length; at++) {
      const names = this.#listAt(words, at)
      const word = names ?? (words[at] as Word)
      const before = found.at(-1)
      // Whose birthday it was gets things, as "her" does.
      found.push(nameOf(word.text) === this.#person ? { ...word, lower: 'her' } : word)
      if (!names) continue
      const gift = behindGiving(words, names.end)
      // "We had a party"
      if (/^(?:i|we)$/.test(names.lower) && !gift) {
        found.splice(-1, 1, wordOf(names.text))
        continue
      }
      at = names.end - 1
      const isBare = words[names.end]?.lower === 'got' && gift === names.end + 1
      // "The scarf that Nan sent"
      const sent = /^(?:that|which)$/.test(before?.lower ?? '') ? behindSending(words, names.end) : 0
      if (sent) at = sent - 1
      if (sent || isFrom(before) || (isSomebody(names) && /^(?:off|by)$/.test(before?.lower ?? '')))
        found.splice(-2, 2, { ...names, text: `${before?.text} ${names.text}`, gift: 'before' })
      // "Holly got a kite from Sam", but not "Holly got her a kite"
      else if (isBare && at < lastFrom)
        found.splice(-1, 1, { text: names.text, lower: 'her', isDoubted: true })
      // "Nan gave her a hat", "Nan £20"
      else if ((gift || isCounted(words, names.end)) && (isMark(before) || is(before, 'joint', 'filler'))) {
        names.gift = 'behind'
        names.isDoubted = names.isGuess && (isBare || !gift)
        at = (gift || names.end) - 1
      }
    }
    this.#markBare(found)
    this.#readPairs(found)
    return found
  }

  /** Reads a line "Lego Sam" as "Lego - Sam". Only of people whom the household knows it takes "Sam Lego", too. */
  #markBare(words: Word[]) {
    const isBare = words.every(
      (word) =>
        !word.gift && !isMark(word) && (word.giver || !is(word, 'story', 'remark', 'addition', 'joint')),
    )
    if (!isBare || words.length < 2) return
    if (isSomebody(words.at(-1))) words.splice(-1, 0, wordOf('-'))
    else if (this.#names.has(nameOf(words[0]?.text))) words.splice(1, 0, wordOf('-'))
  }

  /** Reads "Sam: Lego" and "Lego (Sam)" as "Sam gave Lego" and "Lego from Sam". */
  #readPairs(words: Word[]) {
    for (const [at, mark] of words.entries()) {
      const [before, first, last, next] = [words[at - 2], words[at - 1], words[at + 1], words[at + 2]]
      if (!isPair(mark) || first?.gift || last?.gift) continue
      const isFirst = !!first?.giver && isMark(before)
      const isLast = !!last?.giver && isMark(next)
      if (isFirst && isSomebody(first)) this.#isNameFirst = true
      else if (isLast && isSomebody(last)) this.#isNameFirst = false
      // "Megan: Lego", "Megan - a kite", but not "Monopoly - Ludo" or "Jumper (navy)"
      const isLikelyFirst = mark.text === ':' || (mark.text === '-' && !isCapital(last))
      // "Craft set - Megan", but not "Presents: Lego"
      const isLikelyLast = mark.text !== ':' && !first?.giver
      const isGiving = isFirst && (this.#isNameFirst ?? isLikelyFirst)
      const giver = isGiving ? first : isLast && !(this.#isNameFirst ?? !isLikelyLast) ? last : undefined
      if (!giver) continue
      giver.gift = isGiving ? 'behind' : 'before'
      giver.isDoubted = giver.isGuess && mark.text !== ':'
      mark.text = ';'
    }
  }

  /** "Mum and Dad", "Tom, Ellie and Sam", but no more than 40 words: somebody may paste a thousand names. */
  #listAt(words: Word[], start: number): Names | undefined {
    const first = this.#nameAt(words, start)
    if (!first) return
    let [list, open] = [first, first]
    while (/^(?:,|and|&|\+)$/.test(words[open.end]?.lower ?? '') && open.end < start + 40) {
      const other = this.#nameAt(words, open.end + 1)
      const behind = words[other?.end ?? 0]
      // "Lego from Sam and Ellie gave her a kite"
      const isNext = !!other && isFrom(words[start - 1]) && behindGiving(words, other.end) > 0
      if (!other || isNext || (other.isGuess && (!isBehindNames(behind) || isFrom(behind)))) break
      const joint = words[open.end]?.text
      // "Joseph and his mum"
      const name = is(words[open.end + 1], 'owner') ? other.text : other.giver
      const giver = `${open.giver}${joint === ',' ? '' : ' '}${joint} ${name}`
      open = { ...other, giver, isGuess: open.isGuess || other.isGuess }
      // "Sam, Ellie" is no list without an "and" to come.
      if (joint !== ',') list = open
    }
    // "Lego, Monopoly and a kite", "gave her Match Attax and Sam gave her a kite"
    const isGiver =
      isFrom(words[start - 1]) ||
      isPair(words[list.end]) ||
      (!is(words[start - 1], 'afterGiving') && behindGiving(words, list.end))
    return first.isGuess && !isGiver ? first : { ...list, text: textOf(words.slice(start, list.end)) }
  }

  /** "Megan", "her best friend Priya", "Beth's godmother", "Mrs. Patel", "friends from school" */
  #nameAt(words: Word[], start: number): Names | undefined {
    const isKin = (word: Word | undefined) => kin.test(nameOf(word?.text).replace('.', ''))
    const isKnown = (word: Word | undefined) => isKin(word) || this.#names.has(nameOf(word?.text))
    const first = skip(words, start, 'owner')
    const owned = words[first + 1]
    const isOwner = /'s?$/.test(words[first]?.lower ?? '') && (is(owned, 'which') || isKnown(owned))
    let at = skip(words, isOwner ? first + 1 : first, 'which')
    const name = nameOf(words[at]?.text)
    const next = words[at + 1]
    const isGroup = is(wordOf(name), 'group')
    const isGuess = !isGroup && !isKnown(words[at])
    // "Zara Smith", but not "Lego Sam"
    const isSurname = (word: Word | undefined) =>
      (isCapital(word) && !(isGuess ? isKnown(word) : isKin(word))) ||
      is(word, 'inName') ||
      word?.lower === nextDoor
    // "School shoes", "the Lego"
    const isThing = isGroup
      ? !isBehindNames(next) && !isSurname(next)
      : isGuess && (at > start || !isCapital(words[at]))
    const isBehindFrom = isFrom(words[start - 1]) && !isMark(words[start - 2])
    if (isMark(words[at]) || name === this.#person || (isThing && !isBehindFrom)) return
    // "auntie jo", "from hubby's work"
    at += needsName.test(name) && !isBehindNames(next) ? 2 : 1
    while (
      at < start + 8 &&
      (isSurname(words[at]) || (isBehindFrom && !isBehindNames(words[at]) && !isCounted(words, at)))
    )
      at++
    // A line "Sam Lego"
    if (start === 0 && at === words.length && this.#names.has(name)) at = 1
    if (places.test(textOf(words.slice(at, at + 2)))) at += 2
    const text = textOf(words.slice(first, at))
    return {
      text: textOf(words.slice(start, at)),
      lower: text.toLowerCase(),
      giver: { i: 'Me', we: 'Us' }[name] ?? capitalised(text.replace(/['’]s?$/, '')),
      isGuess,
      end: at,
    }
  }
}

/** The place behind "sent" or "knitted for her", unless a gift comes next. */
function behindSending(words: Word[], start: number) {
  const verb = skip(words, start, 'filler')
  const end = skip(words, verb + 1, 'afterGiving')
  return is(words[verb], 'giving', 'making') && !isCounted(words, end) ? end : 0
}
