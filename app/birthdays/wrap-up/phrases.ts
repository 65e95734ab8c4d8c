import {
  amount,
  determiner,
  doing,
  doingFor,
  givenBefore,
  giving,
  leadingWord,
  reactions,
  receiver,
  story,
} from './gift-words'
import type { Givers } from './givers'
import type { ReceivedGiftReaction } from './received-gift'

export interface People {
  /** Whose birthday it was. */
  person?: string
  /** Names that are known, so that they are found in small letters too. */
  known?: readonly string[]
}

/** "Mug tom", "Scooter Mum and Dad" */
const namedLast = /^(.+?)\s+(\S+(?:\s(?:and|&|\+)\s\S+)*)$/i

/** "Ellie's going too", "Tom's a star": no gift of theirs. */
const isVerb =
  /^(?:an?|the|so|not|been|gone|now|still|already|going|coming|taking|getting|doing|having|bringing|buying|giving)\b/i

/** Tells in one phrase who gave what, and how it was liked. */
export class Phrases {
  readonly #givers: Givers
  readonly receiving: RegExp
  readonly toPerson: RegExp
  readonly #speaker: string
  readonly #subjects = new Map<string, string>()
  /** In "Jane (slime), Uncle Rob (a kite)", all begin with who gave it. */
  readonly #isGiverFirst: boolean
  /** In "mug tom, scarf nan", all end with who gave it. */
  readonly #isGiverLast: boolean
  /** Somebody gave something in this sentence, so that the next may go without a verb. */
  isTold = false

  constructor({ person = '' }: People, givers: Givers, text: string) {
    this.#givers = givers
    const pairs = [...text.matchAll(/([^\s,;:(][^,;:\n(]{0,60}?)\s\(([^)\n]{1,60})\)/g)]
    this.#isGiverFirst =
      pairs.some(([, first = '']) => this.#givers.isKnown(first)) &&
      !pairs.some(([, , second = '']) => this.#givers.isKnown(second))
    const entries = text.split(/[\n,;]+/).filter((entry) => entry.trim())
    this.#isGiverLast =
      entries.length > 1 &&
      !entries.some((entry) => /\sfrom\s|\s(?:with|by|for|to|of)\s+\S+$/i.test(entry)) &&
      entries.every((entry) => this.#givers.isKnown(namedLast.exec(entry.trim())?.[2] ?? ''))
    const name = person.trim().replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
    this.#speaker = `(?:(?:she|he|they${name && `|${name}`})(?:\\s+|(?=['’])))`
    this.receiving = new RegExp(
      `^(?:${this.#speaker}(?:(?:['’]s|has)\\s+)?(?:also\\s+)?)?(?:got|had(?=\\s.+\\s(?:from|off)\\s)|received|was given|were given|opened|unwrapped|(?:bought|treated)\\s+(?:herself|himself|themselves)(?:\\s+to)?)\\s+(?!(?:her|him|them)\\s(?!own\\s))(.+)$`,
      'i',
    )
    this.toPerson = name ? new RegExp(`^${name}\\s+(?:(?:to|with)\\s+)?`, 'i') : receiver
  }

  /** Who gives something in it. Asked again and again for each part of a long sentence. */
  subjectOf(text: string) {
    const known = this.#subjects.get(text)
    if (known !== undefined) return known || undefined
    const subject = this.given(text)?.[1]
    this.#subjects.set(text, subject ?? '')
    return subject
  }

  /** "Nan gave her a hat", and whatever else somebody in the family did with "a hat": painted it, turned up with it. */
  given(text: string) {
    if (this.receiving.test(text)) return null
    const [, before = '', remark = ''] = givenBefore.exec(text) ?? []
    const words = before.split(' ')
    for (const isGiver of [this.#givers.isKnown.bind(this.#givers), this.#givers.isSomebody]) {
      const place = words.findIndex((_, place) => place > 0 && isGiver(words.slice(place).join(' ')))
      if (place < 0 || /^(?:and|&|\+)$/.test(words[place - 1] ?? '')) continue
      const thing = words
        .slice(0, place)
        .join(' ')
        .replace(/\s+(?:that|which)$/i, '')
      return [text, words.slice(place).join(' '), remark ? `${thing} (${remark})` : thing]
    }
    const given = giving.exec(text)
    // "She built it straight away"
    if (/^(?:she|he|they|we)$/i.test(given?.[1] ?? '') && /^it\b/i.test(given?.[2] ?? '')) return null
    const [, subject = '', gift = ''] = given ?? []
    // "A knitted hat", "home made jam"
    const isAdjective =
      /(?:made|ed)$/.test(text.slice(subject.length, -gift.length).trim()) &&
      !this.#givers.isSomebody(subject) &&
      !determiner.test(gift) &&
      !receiver.test(gift)
    if (given) return isAdjective ? null : given
    const [name, deed] = this.nameAndRest(text)
    const thing = (doingFor.exec(deed) ?? doing.exec(deed))?.[1]
    return thing ? [text, name, thing] : null
  }

  /** Begins with whose birthday it was. */
  isPerson = (text: string) => this.toPerson !== receiver && this.toPerson.test(`${text} `)

  /** "Nan slippers" as "Nan" and "slippers", if it begins with somebody in the family. */
  nameAndRest(text: string): [name: string, rest: string] {
    const name = this.#givers.nameIn(text)
    return this.#givers.isKnown(name) ? [name, text.slice(name.length).trim()] : ['', '']
  }

  /** Of a phrase without a verb of giving, such as "Lego from Sam" or "Nan - Lego". */
  giftAndGiver(text: string, wasReceived: boolean): [gift: string, giver: string] {
    const [, gift = '', giver = ''] =
      /^([^(]+?)\s*\(from\s+([^)]+)\)$/i.exec(text) ??
      /^([^(]+?(?:\([^)]*\).*?)?)\s+from\s+(.+)$/i.exec(text) ??
      (wasReceived ? /^(.+?)\s+by\s+(.+)$/i.exec(text) : null) ??
      []
    const [, thing = '', named = ''] = /^(.+?)\s*\(([^)]+)\)$/.exec(text) ?? []
    // "A top from Zara (Ellie)"
    if (giver && this.#givers.isKnown(named) && !this.#givers.isKnown(giver.replace(/\s*\(.*/, '')))
      return [thing, named]
    if (giver) {
      // "Jumper from Nan (too small)" says something about the jumper.
      const [, whose = giver, aside = ''] = /^([^(]+?)\s*\(([^)]*)\)$/.exec(giver) ?? []
      const name = gift.replace(/\s+(?:is|was|are|were|came)$/i, '')
      return [aside ? `${name} (${aside})` : name, whose]
    }
    const [, first = '', second = ''] =
      /^(.+?)\s+[-–—]+\s+(.+)$/.exec(text) ?? /^([^(]+?)\s*\((?:from\s+)?([^)]+)\)$/i.exec(text) ?? []
    // "Midge spray (Tom, very funny)"
    const [teller = '', ...remarks] = second.split(/,\s*/)
    if (
      remarks.length > 0 &&
      text.endsWith(')') &&
      this.#givers.isKnown(teller) &&
      !this.#givers.isKnown(second)
    )
      return [`${first} (${remarks.join(', ')})`, teller]
    const [isFirst, isSecond] = [this.#givers.isKnown(first), this.#givers.isKnown(second)]
    if (isFirst !== isSecond) return isFirst ? [second, first] : [first, second]
    const isNamedFirst = this.#isGiverFirst && this.#givers.isSomebody(first.replace(leadingWord, ''))
    if (isNamedFirst && text.endsWith(')')) return [second, first]
    if (amount.test(second) && this.#givers.isSomebody(first)) return [second, first]
    if (amount.test(first) && this.#givers.isSomebody(second)) return [first, second]
    const [, money = '', sender = ''] = /^(£\S+)\s+(.+)$/.exec(text) ?? []
    if (this.#givers.isKnown(sender)) return [money, sender]
    const elided = this.elided(text)
    if (elided) return elided
    const [, off = '', whose = ''] = /^(.+?)\s+off\s+(.+)$/i.exec(text) ?? []
    if (whose && this.#givers.isSomebody(whose)) return [off, whose]
    const [, thatWas = '', somebody = ''] = /^(.+?)\s+(?:was|were|is|are)\s+(.+)$/i.exec(text) ?? []
    if (this.#givers.isKnown(somebody.replace(/['’]s$/, ''))) return [thatWas, somebody.replace(/['’]s$/, '')]
    const [, last = '', ending = ''] = (this.#isGiverLast && namedLast.exec(text)) || []
    if (this.#givers.isKnown(ending)) return [last, ending]
    const [, made = '', maker = ''] =
      /^(.+?)(?:\s+(?:made|built|written|drawn|\w+ed))?\s+by\s+(.+)$/i.exec(text) ?? []
    if (this.#givers.isKnown(maker)) return [made, maker]
    // "Nan's scarf was a hit"
    const [, owner = '', theirs = '', remark = ''] =
      /^(\S+(?:\s\S+)?)['’]s\s+(.+?)(?:\s+((?:was|were|is|are)(?:n['’]t)?(?:\s.+)?))?$/.exec(text) ?? []
    return this.#givers.isKnown(owner) && !story.test(theirs) && !isVerb.test(theirs)
      ? [remark ? `${theirs} (${remark})` : theirs, owner]
      : [text, '']
  }

  /** "Granny a cardigan" */
  elided(text: string): [gift: string, giver: string] | undefined {
    const [, giver = '', gift = ''] =
      /^(.+?)\s+((?:an?|some)\s.+|£.+)$/i.exec(text) ??
      // "Tom gave her a plant, Ellie the pot"
      (this.isTold ? /^(.+?)\s+((?:the|his|her|their|two|three)\s.+)$/i.exec(text) : null) ??
      []
    return this.#givers.isKnown(giver) ? [gift, giver] : undefined
  }

  /** How something was liked, and the words about it without that: "The kite, which she loved". */
  reactionIn(text: string): [rest: string, reaction: ReceivedGiftReaction | ''] {
    const who = `(?:(?:which|that|but|who)\\s+)?${this.#speaker}?(?:(?:really|absolutely|quite)\\s+)?`
    const it = '(?:\\s+(?:it|them|this|that|those))?(?:\\s+(?:so much|a lot|much|to bits))?'
    for (const [reaction, words] of reactions) {
      const after = new RegExp(`^(.*?)(?:^|[\\s(–—-]+)${who}(?:${words})${it}\\s*\\)?$`, 'i').exec(text)
      if (after) return [after[1]?.trim() ?? '', reaction]
      const before = new RegExp(`^${who}(?:${words})\\s+(.+)$`, 'i').exec(text)
      if (before?.[1])
        return [before[1].replace(/\s+(?:(?:very |so |that )?much|a lot|at all|to bits)$/i, ''), reaction]
    }
    return [text, '']
  }
}
