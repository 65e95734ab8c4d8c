import { kin } from '~/app/core/text/kin'
import { everyPrice } from '../shared-text/shared-price'
import { isAmountAlone } from './shop-lines'

/** What lists put before their entries. */
export const markPattern =
  /^(?:(?:[-*•‣◦–—☐☑✓✔□✅⬜⭐➤▪●○]\ufe0f?)+(?![-*–—])\s*(?:\[[ x]?\])?|\[[ x]?\]|\d{1,2}[.)](?=\s))\s*/iu

export type IsPerson = (text: string) => boolean

/** Knows whom a list names: the household's people, relatives, and whoever has a part or lines of their own. */
export class ForWhom {
  readonly #names: Set<string>
  readonly #heads: Set<number>

  constructor(lines: readonly string[], people: readonly { name: string }[]) {
    this.#names = new Set(
      people
        .flatMap(({ name }) => [name, firstName(name)])
        .map(plainName)
        .filter(Boolean),
    )
    for (const name of this.#labelsOf(lines)) this.#names.add(name)
    this.#heads = new Set(this.#headsOf(lines))
  }

  /** "Ellie", "Uncle Pete", "Mum and Dad", "For Nan (£30)" */
  isPerson = (text: string) =>
    plainName(text)
      .split(/\s*(?:[&+,/]|\band\b)\s*/)
      .every((name) => this.#names.has(name) || kin.test(name)) || relative.test(nameAlone(text))

  /** Whether those below a line are for whom it names, or so it seems. */
  isHead = (place: number) => this.#heads.has(place)

  /** "Mum: scarf", "scarf for Mum £20" and "scarf (Mum)" without whom they are for. */
  split(line: string) {
    const [, label = '', text = ''] = labelPattern.exec(line) ?? []
    if (label && this.isPerson(label)) return { text, person: nameAlone(label), isLabelled: true }
    const [, before = '', mark = '', named = '', bracketed = '', behind = ''] = behindPattern.exec(line) ?? []
    const person = named || bracketed
    // An arrow leads to nobody else.
    const isFor = person && (this.isPerson(person) || (/[→>]/.test(mark) && isShort(person)))
    return isFor ? { text: before + behind, person } : { text: line }
  }

  /** Where most lines begin like "Ellie - scarf", and one of them with somebody we know, all those are people. */
  #labelsOf(lines: readonly string[]) {
    const labels = lines.flatMap((line) => labelPattern.exec(line.replace(markPattern, ''))?.[1] ?? [])
    const areMost = labels.length > lines.filter(Boolean).length / 2
    return areMost && labels.some(this.isPerson)
      ? labels.filter((name) => properName.test(name)).map(plainName)
      : []
  }

  /** Somebody we know on a line of their own, and in a list of parts, what stands above each. */
  #headsOf(lines: readonly string[]) {
    const starts = [...lines.keys()].filter((place) => {
      const [line = '', next = ''] = lines.slice(place, place + 2)
      return line && (!lines[place - 1] || (!markPattern.test(line) && markPattern.test(next)))
    })
    const heads = starts.filter((place) => {
      const [line = '', next = ''] = lines.slice(place, place + 2)
      return next && isShort(nameAlone(line)) && !markPattern.test(line) && !isAmountAlone(next)
    })
    const known = [...lines.keys()].filter((place) => lines[place] && this.isPerson(lines[place]))
    return heads.length > 1 && heads.length > starts.length / 2 ? [...heads, ...known] : known
  }
}

/** The only one who is called like this, or has this first name. */
export function personNamed<Person extends { name: string }>(written: string, people: readonly Person[]) {
  const called = people.filter(({ name }) => plainName(name) === plainName(written))
  const [person, ...more] =
    called.length > 0
      ? called
      : people.filter(({ name }) => plainName(firstName(name)) === plainName(written))
  return more.length > 0 ? undefined : person
}

const firstName = (name: string) => name.trim().split(' ')[0] ?? ''
const isShort = (name: string) => name !== '' && name.split(' ').length < 3

/** "For Mum (£30) 💐" as "Mum" */
const nameAlone = (text: string) =>
  text
    .replace(/\([^()]*\)/g, ' ')
    .replace(everyPrice, ' ')
    .replace(/^\P{L}*(?:for\s+)?|(?:['’]s?(?:\s+(?:list|gifts|presents|ideas))?)?(?<!\P{L})\P{L}*$/giu, '')

const plainName = (text: string) => nameAlone(text).toLowerCase()

export const properName = /^\p{Lu}\p{Ll}+$/u
const relative = /^(?:aunt(?:y|ie)?|uncle|cousin|grandma|grandad|nan(?:ny|a)?|mrs|miss)\s\p{Lu}\p{Ll}+$/iu
const labelPattern = /^([\p{L}&'’ ]{2,30}?)(?:\s?:|\s[-–—=]|\s?(?:→|[-=]>))\s+(\S.*)$/u
const behindPattern =
  /^(.*\S)\s+(?:(for\s+|(?:→|[-=]>)\s*)([\p{L}&'’ ]{2,30}?)(?=\s*(?:[£(,]|[-–—]\s|$))|\(([\p{L}&'’ ]{2,30})\))(.*)$/iu
