import { kin } from '~/app/core/text/kin'

/** What lists put before their entries. */
export const markPattern =
  /^(?:(?:[-*•‣◦–—☐□▪●○✓]|\p{Extended_Pictographic}\ufe0f?)+(?![-*–—])\s*(?:\[[ x]?\])?|\[[ x]?\]|\d{1,2}[.)](?=\s))\s*/iu

export type IsPerson = (text: string) => boolean

/** Knows whom a list names: the household's people, relatives, and whoever has a part or lines of their own. */
export class ForWhom {
  readonly #names: Set<string>
  /** The lines above those that are for whom they name, or so it seems. */
  readonly heads: ReadonlySet<number>

  constructor(lines: readonly string[], people: readonly { name: string }[]) {
    this.#names = new Set(people.flatMap(namesOf))
    for (const name of this.#namedIn(lines)) this.#names.add(plainName(name))
    this.heads = new Set(this.#headsOf(lines))
  }

  /** "Ellie", "Uncle Pete", "Mum and Dad", "For Nan (£30)" */
  isPerson = (text: string) =>
    relative.test(nameAlone(text)) ||
    plainName(text)
      .split(/\s*(?:[&+,/]|\band\b)\s*/)
      .every((name) => this.#names.has(name) || kin.test(name))

  /** "Mum: scarf", "scarf for Mum £20" and "scarf (Mum)" without whom they are for. */
  split(line: string) {
    const [, label = '', text = ''] = labelPattern.exec(line) ?? []
    if (label && this.isPerson(label)) return { text, person: label, isLabelled: true }
    const [, before = '', person = '', behind = ''] = behindPattern.exec(line) ?? []
    if (this.isPerson(person)) return { text: before + behind, person }
    // "Nan's slippers" below "Ella:"
    const [, owner = ''] = ownerPattern.exec(line) ?? []
    if (this.#names.has(plainName(owner))) return { text: line, person: owner }
    // "zoe: hat" may name somebody, too: then it isn't for whoever stands above.
    return /^\p{L}+:\s/u.test(line) ? { text: line, person: '' } : { text: line }
  }

  /** Where most lines are like "Ellie - scarf" or "scarf (Ellie)", and one names somebody we know, all name people. */
  #namedIn(lines: readonly string[]) {
    const entries = lines.filter(Boolean).map((line) => line.replace(markPattern, ''))
    return [
      entries.flatMap((line) => labelPattern.exec(line)?.[1] ?? []),
      entries.flatMap((line) => behindPattern.exec(line)?.[2] ?? []),
    ]
      .filter((names) => names.length > Math.max(2, entries.length / 3) && names.some(this.isPerson))
      .flatMap((names) => names.filter((name) => !name.includes(' ')))
  }

  /** Somebody we know on a line of their own, and what looks the same: a mark, or a short line above most parts. */
  #headsOf(lines: readonly string[]) {
    const isMarked = (line = '') => markPattern.test(line)
    const places = [...lines.keys()].filter((place) => lines[place])
    const isHead = (place: number) => lines[place]?.endsWith(':') || this.isPerson(lines[place] ?? '')
    // "Ellie" among "Mum", "silk scarf" and "Dad"
    const areSmall = places.filter((place) => /^\p{Ll}/u.test(lines[place] ?? '')).length > places.length / 4
    const isName = (place: number) => areSmall && /^\p{Lu}\p{Ll}+$/u.test(lines[place] ?? '')
    const known = places.some(isHead) ? places.filter((place) => isHead(place) || isName(place)) : []
    const areMarked = known.some((place) => isMarked(lines[place]))
    const heads = places.filter((place) => {
      const [before, line = '', next = ''] = [lines[place - 1], lines[place], lines[place + 1]]
      const isAbove = areMarked ? isMarked(line) : !isMarked(line) && (!before || isMarked(next))
      return isAbove && next && /^\S+(?: \S+)?$/.test(nameAlone(line))
    })
    return heads.length > 1 ? [...heads, ...known] : known
  }
}

/** Finds the only one who is called as somebody wrote it, also by the first name. */
export function findPersonIn<Person extends { name: string }>(people: readonly Person[]) {
  const byName = new Map<string, Person | null>()
  for (const person of people)
    for (const name of new Set(namesOf(person))) byName.set(name, byName.has(name) ? null : person)
  return (written: string) => byName.get(plainName(written)) ?? undefined
}

const namesOf = ({ name }: { name: string }) =>
  [name, name.trim().split(' ')[0] ?? ''].map(plainName).filter(Boolean)

/** "For Mum (£30) 💐" as "Mum" */
const nameAlone = (text: string) =>
  text
    .replace(/\([^()]*\)/g, ' ')
    .replace(/\s+/g, ' ')
    .replace(/^\P{L}*(?:for\s+)?|(?:['’]s?(?:\s+(?:list|gifts|presents|ideas))?)?(?<!\P{L})\P{L}*$/giu, '')

const plainName = (text: string) => nameAlone(text).toLowerCase()

const relative = /^(?:aunt(?:y|ie)?|uncle|cousin|grandma|grandad|nan(?:ny|a)?|mrs|miss)\s\p{Lu}\p{Ll}+$/iu
const labelPattern = /^([\p{L}&'’ ]{2,30}?)(?:\s?:|\s[-–—=]|\s?(?:→|[-=]>))\s+(\S.*)$/u
const ownerPattern = /^([\p{L} ]{2,30}?)['’]s\s/u
const behindPattern =
  /^(.*\S)\s+(?:for\s|→|[-=]>|[-–—]\s|\()\s*([\p{L}&'’ ]{2,30}?)(?:\)|(?=\s*(?:[£(,]|[-–—]\s|$)))(.*)$/iu
