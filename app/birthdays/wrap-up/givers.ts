import { kin } from '~/app/core/text/kin'
import {
  behindGiving,
  capitalised,
  is,
  isCapital,
  isMark,
  isSomebody,
  skip,
  textOf,
  type Word,
  wordOf,
} from './gift-words'

const needsName = /^(?:aunt|aunty|auntie|uncle|mrs?\.?|ms|miss|dr\.?)$/
const withoutOwning = (name: string) => name.replace(/['’]s?$/, '')
const isPair = (word: Word | undefined) => /^[-:(]$/.test(word?.text ?? '')
const isBehindNames = (word: Word | undefined) =>
  isMark(word) || is(word, 'joint', 'giving', 'making', 'beforeGiving', 'remark', 'addition')
/** So many names are read as one list. */
const mostNames = 12

interface Names extends Word {
  giver: string
  /** The place behind them. */
  end: number
}

/** Knows the household's people and the words for relatives, and makes one word of those who give together. */
export class Givers {
  readonly #names: Set<string>
  readonly #person: string

  constructor(known: readonly string[], person: string) {
    this.#names = new Set([...known, person].map((name) => wordOf(name).lower))
    this.#person = wordOf(person).lower
  }

  /** Also reads "Sam: Lego" and "Lego (Sam)" as "Sam gave Lego" and "Lego from Sam". */
  findIn(words: Word[]) {
    const found: Word[] = []
    for (let at = 0; at < words.length; at++) {
      const list = this.#listAt(words, at)
      const word = words[at] as Word
      // Whose birthday it was gets things, as "her" does.
      found.push(list ?? (word.lower === this.#person ? { ...word, lower: 'her' } : word))
      if (!list) continue
      // "Sam's present was Lego"
      const isPresent =
        is(words[list.end], 'title') && /^(?::|was|is)$/.test(words[list.end + 1]?.lower ?? '')
      at = list.end - (isPresent ? 0 : 1)
      const [next, gift] = words.slice(at + 1, at + 3)
      const [thing, before] = [found.at(-3), found.at(-2)]
      const isKnown = isSomebody(list)
      const isBehind = isPair(before) && isMark(next) && !isSomebody(thing)
      // "Megan - a kite", but not "Monopoly - Ludo", "Presents: Lego" or "Jumper (navy)"
      const isLikely =
        !before && (next?.text === ':' || (next?.text === '-' && !isCapital(gift) && !is(gift, 'remark')))
      if (before && isBehind && (isKnown || (before.text !== ':' && !thing?.giver))) before.lower = 'from'
      else if (next && (isPresent || isPair(next)) && (isKnown ? before?.lower !== 'from' : isLikely))
        next.lower = 'gave'
    }
    return found
  }

  /** "Mum and Dad", "Tom, Ellie and Sam" */
  #listAt(words: Word[], start: number) {
    const first = this.#nameAt(words, start)
    if (!first) return
    let [before, list, open] = [first, first, first]
    for (let names = 1; names < mostNames; names++) {
      const next = open.end + (words[open.end]?.text === ',' && words[open.end + 1]?.lower === 'and' ? 2 : 1)
      const joint = textOf(words.slice(open.end, next))
      const other = /^(?:,|,? ?and|&|\+)$/i.test(joint) ? this.#nameAt(words, next) : undefined
      if (
        !other ||
        (other.isGuess && (!isBehindNames(words[other.end]) || words[other.end]?.lower === 'from'))
      )
        break
      // "From Nan, Lego and a kite"
      if (joint === ',' && start > 0 && other.isGuess !== open.isGuess) break
      const text = `${open.giver}${joint.startsWith(',') ? '' : ' '}${joint} ${words[next]?.lower === 'the' ? other.text : other.giver}`
      open = { text, lower: '', giver: text, isGuess: open.isGuess || other.isGuess, end: other.end }
      // "Sam, Ellie" is no list without an "and" to come.
      if (joint !== ',') [before, list] = [list, open]
    }
    const isGiving = behindGiving(words, list.end) > 0
    // "Lego, Monopoly and a kite"
    const isFrom = words[start - 1]?.lower === 'from'
    if (first.isGuess && !isGiving && !isFrom) return first
    // "Lego from Sam and Ellie gave her a kite"
    const names = isGiving && isFrom ? { ...before, isGuess: before !== first } : list
    return { ...names, text: textOf(words.slice(start, names.end)) }
  }

  /** "Megan", "her best friend Priya", "Beth's godmother", "Mrs. Patel", "friends from school" */
  #nameAt(words: Word[], start: number): Names | undefined {
    const isKnown = (name = '') =>
      this.#names.has(withoutOwning(name)) || kin.test(withoutOwning(name).replace('.', ''))
    const isSurname = (word: Word | undefined) => isCapital(word) && !isKnown(word?.lower)
    const first = skip(words, start, 'owner')
    const isOwner =
      /'s?$/.test(words[first]?.lower ?? '') &&
      (is(words[first + 1], 'which') || isKnown(words[first + 1]?.lower))
    let at = skip(words, isOwner ? first + 1 : first, 'which')
    const name = withoutOwning(words[at]?.lower ?? '')
    const next = words[at + 1]
    const isGroup = is(wordOf(name), 'group')
    const isReceiver =
      name === this.#person || (/^(?:me|us)$/.test(name) && is(words[start - 1], 'giving', 'making'))
    const isGuess = isGroup ? !isBehindNames(next) && !isSurname(next) : !isKnown(name)
    if (isReceiver || (isGuess && (isGroup || at > start || !isCapital(words[at])))) return
    at += needsName.test(name) && !isBehindNames(next) && !is(next, 'amount') ? 2 : 1
    while (at < start + 8 && (isSurname(words[at]) || is(words[at], 'inName'))) at++
    const place = textOf(words.slice(at, at + 2))
    if (/^(?:next door|in law)$/.test(place) || (/^(?:from|at) /.test(place) && is(words[at + 1], 'group')))
      at += 2
    const isNamed = (place: number) =>
      needsName.test(words[place - 1]?.lower ?? '') && !is(words[place], 'inName')
    const shown = (word: Word, place: number) =>
      isNamed(first + place) ? { ...word, text: capitalised(word.text) } : word
    const text = textOf(words.slice(first, at).map(shown))
    const giver = { i: 'Me', we: 'Us' }[name] ?? capitalised(withoutOwning(text))
    return {
      text: textOf(words.slice(start, at)),
      lower: isGuess ? text.toLowerCase() : '',
      giver,
      isGuess,
      end: at,
    }
  }
}
