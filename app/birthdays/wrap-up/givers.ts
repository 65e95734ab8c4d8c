import { kin } from '~/app/core/text/kin'
import { afterName, leadingWord } from './gift-words'

/** Tells who can have given something, by the names of a household and by what families call each other. */
export class Givers {
  readonly #names: Set<string>

  constructor(known: readonly string[]) {
    this.#names = new Set(known.map((name) => name.toLowerCase()))
  }

  /** As it is written on a card. */
  nameOf(text: string) {
    const name = text.replace(leadingWord, '').trim()
    if (/^(?:she|he|they)$/i.test(name)) return ''
    if (/^(?:i|we)$/i.test(name)) return name.toLowerCase() === 'i' ? 'Me' : 'Us'
    let isName = true
    return name.replace(/[^\s,]+/g, (word) => {
      const isLink = /^(?:and|&|\+|from|at|of|in)$/i.test(word)
      const shown = !isLink && (isName || this.#names.has(word.toLowerCase())) ? capitalised(word) : word
      isName = kin.test(word) || /^(?:and|&|\+)$/i.test(word)
      return shown
    })
  }

  /** Somebody in the family, or by a name that is known. */
  isKnown(text: string): boolean {
    const name = text.trim().replace(leadingWord, '').toLowerCase()
    if (!name) return false
    if (this.#names.has(name) || /^(?:us|me)$/.test(name)) return true
    const people = name.split(/\s+(?:and|&|\+)\s+|,\s*/)
    if (people.length > 1) return people.every((one) => this.isKnown(one))
    const [first = '', ...others] = name.split(/\s+/)
    return (
      kin.test(first) &&
      others.length < (/^(?:mrs?|ms|miss|dr)$/.test(first) ? 5 : 3) &&
      !others.some((word) => noName.test(word))
    )
  }

  /** Who is named first: "Nan" in "Nan was a big hit", and all of "the girls at school". */
  nameIn(text: string) {
    const [start = ''] = text.split(afterName)
    const words = start.split(' ')
    const isNamed = (word = ''): boolean =>
      kin.test(word) || this.#names.has(word.toLowerCase()) || /^\p{Lu}/u.test(word)
    const isPart = (word: string, place: number) =>
      isNamed(word) ||
      leadingWord.test(`${word} `) ||
      (/^(?:and|&|\+)$/.test(word) && isNamed(words[place + 1])) ||
      // "auntie carol", but not "Nan slippers"
      (kin.test(words[place - 1] ?? '') &&
        place === words.length - 1 &&
        !/^(?!Aunt|Uncle)\p{Lu}\S*\s\p{Ll}/u.test(`${words[place - 1]} ${word}`))
    const end = words.findIndex((word, place) => !isPart(word, place))
    const isAll =
      !words.slice(0, Math.max(0, end)).some(isNamed) ||
      /^(?:at|from|of|next|across|down|over)$/.test(words[end] ?? '')
    const name = isAll ? start : words.slice(0, end).join(' ')
    return this.isSomebody(name) || !isAll ? name : text
  }

  /** Nobody's name and nothing more: "Nan jumper" is a gift. */
  isJustSomebody = (text: string) =>
    text
      .split(/\s+(?:and|&|\+)\s+/i)
      .every((one) => this.isKnown(one) && (isOneWord(one) || /^(?:\p{Lu}\S*\s?)+$/u.test(one)))

  isSomebody = (text: string) =>
    this.isKnown(text) || /^\p{Lu}[\p{L}'’-]*(?:\s\p{Lu}[\p{L}'’-]*)?$/u.test(text)
}

/** "Dad went for", "Mum not happy" */
const noName = /^(?:from|for|with|to|on|off|up|not|no|is|was|has|had|got|gave|who|which|that|it|she|he)$/
export const isOneWord = (text: string) => /^[\p{L}'’-]+$/u.test(text)
/** Not "iPad". */
export const capitalised = (text: string) =>
  text.replace(/^\p{Ll}(?!\p{Lu})/u, (letter) => letter.toUpperCase())
