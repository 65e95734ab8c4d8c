import {
  amount,
  colour,
  determiner,
  giving,
  kin,
  leadingWord,
  reactions,
  receiver,
  sentenceEnd,
  separator,
  story,
} from './gift-words'
import { emptyProposal, type ReceivedGiftProposal, type ReceivedGiftReaction } from './received-gift'

interface People {
  /** Whose birthday it was. */
  person?: string
  /** Names that are known, so that they are found in small letters too. */
  known?: readonly string[]
}

/**
 * Finds the gifts in what somebody wrote about a birthday, such as "Nan gave her a jumper, Lego from Sam". What it
 * doesn't understand becomes a gift in the words as typed, with a warning: nobody's gift gets lost.
 */
export function splitReceivedGifts(text: string, people: People = {}) {
  const reader = new Reader(people)
  for (const line of text.split(/[\n;•]/)) {
    const item = line.replace(/^\s*(?:[-–—*]|\d+[.)])\s+/, '').trim()
    if (reader.isHeading(item)) continue
    for (const sentence of item.split(sentenceEnd)) reader.read(sentence.trim())
  }
  return { gifts: reader.gifts, warnings: reader.warnings }
}

/** "Lego - she has it already", "Jumper from Nan - wrong size". */
const remarkAfter = /^(.+?\sfrom\s.+?|.+?(?=\s+[-–—]+\s+(?:she|he|they|it)\s))\s+[-–—]+\s+(.+)$/i
const aboutGifts = /\b(?:presents?|gifts?|birthday|got|received|list|cards?)\b/i

interface Piece {
  text: string
  /** What stood before it: a comma, "and", or nothing. */
  joint: string
}

interface Context {
  piece: Piece
  /** Those after it: it takes the other names of its givers from them. */
  pieces: Piece[]
  reaction: ReceivedGiftReaction | ''
  /** Who gave what was named before it in the sentence. */
  giver: string
}

class Reader {
  readonly gifts: ReceivedGiftProposal[] = []
  readonly warnings: string[] = []
  readonly #names: Set<string>
  readonly #receiving: RegExp
  readonly #toPerson: RegExp
  readonly #speaker: string
  #heading = ''
  /** Where the gifts of this sentence begin that nobody is named for yet. */
  #unnamed = 0

  constructor({ person = '', known = [] }: People) {
    this.#names = new Set(known.map((name) => name.toLowerCase()))
    const name = person.trim().replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
    this.#speaker = `(?:(?:she|he|they${name && `|${name}`})\\s+)`
    this.#receiving = new RegExp(
      `^(?:${this.#speaker}(?:also\\s+)?)?(?:got|received|was given|were given|opened|unwrapped)\\s+(?!(?:her|him|them)\\s)(.+)$`,
      'i',
    )
    this.#toPerson = name ? new RegExp(`^${name}\\s+(?:(?:to|with)\\s+)?`, 'i') : receiver
  }

  /** "Nan" or "From Nan:" on a line of its own names who gave what stands below it, up to an empty line. */
  isHeading(line: string) {
    const name = line.replace(/^from\s+/i, '').replace(/\s*:$/, '')
    // "Nan jumper" is a gift.
    const isJustSomebody = name.split(/\s+(?:and|&)\s+/i).every((one) => this.#isKnown(one) && isOneWord(one))
    const isNamed = isJustSomebody || (line.endsWith(':') && name !== '')
    if (isNamed || !line) this.#heading = isNamed && !aboutGifts.test(name) ? name : ''
    return isNamed || !line
  }

  read(sentence: string) {
    this.#unnamed = this.gifts.length
    const heading = /^(.{1,60}?)\s*:\s+(.+)$/.exec(sentence)
    const [, title = '', list = sentence] = heading ?? []
    // "Nan: jumper", but not "Presents: jumper".
    const giver = title.replace(/^from\s+/i, '')
    const isGiver = !!heading && !aboutGifts.test(title)
    this.#list(piecesOf(list), isGiver ? giver : this.#heading)
  }

  #list(pieces: Piece[], heading: string) {
    let giver = heading
    const hasCommas = pieces.some(({ joint }) => joint.includes(','))
    while (pieces.length > 0) {
      const piece = this.#nextPiece(pieces, hasCommas)
      const [told, reaction] = this.#reactionIn(piece.text)
      const [, rest = told, remark = ''] = remarkAfter.exec(told) ?? []
      giver = this.#piece(rest, { piece, pieces, reaction, giver })
      const last = this.gifts.at(-1)
      if (last && remark) last.notes = capitalised(remark)
    }
  }

  /** Adds its gift, or what it says about the last one. Answers whose gifts come next. */
  #piece(rest: string, { piece, pieces, reaction, giver }: Context): string {
    const last = this.gifts.at(-1)
    if (!rest) {
      if (reaction && last) last.reaction = reaction
      return giver
    }
    const from = /^(?:all\s+)?from\s+(.+)$/i.exec(rest)?.[1]
    if (from) {
      const named = this.#withOthers(from, pieces)
      // "A jumper, from Nan", but also "From Nan, a jumper".
      const isAfterwards = piece.joint || pieces.length === 0
      if (!isAfterwards || !last || last.giverName) return named
      last.giverName = this.#giver(named)
      return giver
    }
    if (last && piece.joint && /^(?:in\s+)?(?:size|age)\s+\S+$/i.test(rest)) {
      last.variantDetail = rest
      return giver
    }
    const given = this.#receiving.test(rest) ? null : giving.exec(rest)
    // "Bee got Lego from Sam", by a name that only the family knows.
    const isNickname = !!given?.[2] && /\sfrom\s/i.test(given[2]) && !receiver.test(given[2])
    const received = isNickname ? given[2] : this.#receiving.exec(rest)?.[1]
    if (given?.[1] && given[2] && !received) {
      const gift = given[2].replace(receiver, '').replace(this.#toPerson, '')
      this.#add(gift.replace(/\s+to\s+(?:her|him|them)$/i, ''), given[1], reaction)
      return given[1]
    }
    const [gift, named] = this.#giftAndGiver(received ?? rest, !!received)
    const own = named && this.#withOthers(named, pieces)
    this.#add(gift, own || giver, reaction)
    if (own) this.#nameThoseBefore(own, piece)
    return giver
  }

  /** The next piece, with what was cut off it only because of an "and" in its middle. */
  #nextPiece(pieces: Piece[], hasCommas: boolean): Piece {
    const piece = pieces.shift() ?? { text: '', joint: '' }
    for (let next = pieces[0]; next; next = pieces[0]) {
      const subject = this.#subjectOf(next.text)
      const others = pieces.findIndex(({ text }) => this.#subjectOf(text))
      // "Mum and Dad got him a bike": all before the verb are people.
      const arePeople =
        others >= 0 &&
        !this.#subjectOf(piece.text) &&
        !/\sfrom\s/i.test(piece.text) &&
        [piece, ...pieces.slice(0, others)].every(({ text }) => this.#isSomebody(text) || isOneWord(text))
      const isNewGift =
        !!subject ||
        this.#receiving.test(next.text) ||
        determiner.test(next.text) ||
        (/\sfrom\s/i.test(piece.text) && !piece.text.includes('(')) ||
        !!this.#reactionIn(next.text)[1] ||
        /^from\s/i.test(next.text) ||
        next.joint.includes(',') ||
        (hasCommas && !/[&+]/.test(next.joint))
      if (!arePeople && isNewGift) break
      piece.text += next.joint + next.text
      pieces.shift()
    }
    return piece
  }

  #subjectOf = (text: string) => (this.#receiving.test(text) ? '' : giving.exec(text)?.[1])

  /** "from Mum", and "and Dad" after it. */
  #withOthers(giver: string, pieces: Piece[]) {
    const isList = pieces.findIndex(({ text }) => !this.#isSomebody(text))
    const others = isList < 0 ? pieces.length : isList
    const last = pieces.slice(0, others).findLastIndex(({ joint }) => /and|&|\+/i.test(joint))
    return giver + pieces.splice(0, last + 1).reduce((all, { joint, text }) => all + joint + text, '')
  }

  #giftAndGiver(text: string, wasReceived: boolean): [gift: string, giver: string] {
    const [, gift = '', giver = ''] =
      /^(.+?)\s+from\s+(.+)$/i.exec(text) ?? (wasReceived ? /^(.+?)\s+by\s+(.+)$/i.exec(text) : null) ?? []
    if (giver) {
      // "Jumper from Nan (too small)" says something about the jumper.
      const [, whose = giver, aside = ''] = /^([^(]+?)\s*\(([^)]*)\)$/.exec(giver) ?? []
      return [aside ? `${gift} (${aside})` : gift, whose]
    }
    const [, first = '', second = ''] =
      /^(.+?)\s+[-–—]+\s+(.+)$/.exec(text) ?? /^([^(]+?)\s*\((?:from\s+)?([^)]+)\)$/i.exec(text) ?? []
    const [isFirst, isSecond] = [this.#isKnown(first), this.#isKnown(second)]
    if (isFirst !== isSecond) return isFirst ? [second, first] : [first, second]
    if (amount.test(second) && this.#isSomebody(first)) return [second, first]
    if (amount.test(first) && this.#isSomebody(second)) return [first, second]
    const [, off = '', whose = ''] = /^(.+?)\s+off\s+(.+)$/i.exec(text) ?? []
    if (whose && this.#isSomebody(whose)) return [off, whose]
    const [, owner = '', theirs = ''] = /^(\S+(?:\s\S+)?)['’]s\s+(.+)$/.exec(text) ?? []
    return this.#isKnown(owner) ? [theirs, owner] : [text, '']
  }

  #add(text: string, giver: string, reaction: ReceivedGiftReaction | '') {
    if (/^(?:nothing|no (?:presents?|gifts?))\b/i.test(text) || !/[\p{L}\d]/u.test(text)) return
    const [, name = text, aside = ''] = /^(.+?)\s*\(([^)]*)\)$/.exec(text) ?? []
    const isUnsure = story.test(name) || name.split(/\s+/).length > 9 || /\s[-–—]+\s/.test(name)
    const giftName = isUnsure ? name : capitalised(name.replace(leadingWord, ''))
    if (isUnsure) this.warnings.push(`Check “${shortened(name)}”: it's kept as you typed it.`)
    else if (/\s(?:and|plus)\s/i.test(name)) {
      this.warnings.push(`“${shortened(giftName)}” may be more than one gift.`)
    }
    const isDetail = colour.test(aside)
    this.gifts.push({
      ...emptyProposal,
      giftName,
      giverName: this.#giver(giver),
      reaction,
      variantDetail: isDetail ? aside : '',
      notes: isDetail ? '' : capitalised(aside),
    })
  }

  /** "A book, socks and a scarf from Nan" are most likely all hers. */
  #nameThoseBefore(giver: string, { joint }: Piece) {
    if (/and|plus/i.test(joint)) {
      const unnamed = this.gifts.slice(this.#unnamed).filter(({ giverName }) => !giverName)
      for (const gift of unnamed) gift.giverName = this.#giver(giver)
      if (unnamed.length > 0) this.warnings.push(`Check which gifts are from ${this.#giver(giver)}.`)
    }
    this.#unnamed = this.gifts.length
  }

  #giver(text: string) {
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
  #isKnown(text: string): boolean {
    const name = text.trim().replace(leadingWord, '').toLowerCase()
    if (!name) return false
    if (this.#names.has(name)) return true
    const people = name.split(/\s+(?:and|&|\+)\s+|,\s*/)
    if (people.length > 1) return people.every((one) => this.#isKnown(one))
    const [first = '', ...others] = name.split(/\s+/)
    return (
      kin.test(first) &&
      others.length < (/^(?:mrs?|ms|miss|dr)$/.test(first) ? 5 : 3) &&
      !others.includes('from')
    )
  }

  #isSomebody = (text: string) =>
    this.#isKnown(text) || /^\p{Lu}[\p{L}'’-]*(?:\s\p{Lu}[\p{L}'’-]*)?$/u.test(text)

  #reactionIn(text: string): [rest: string, reaction: ReceivedGiftReaction | ''] {
    const who = `(?:(?:which|that|but|who)\\s+)?${this.#speaker}?(?:(?:really|absolutely|quite)\\s+)?`
    const it = '(?:\\s+(?:it|them|this|that|those))?(?:\\s+(?:so much|a lot|much|to bits))?'
    for (const [reaction, words] of reactions) {
      const after = new RegExp(`^(.*?)(?:^|[\\s(–—-]+)${who}(?:${words})${it}\\s*\\)?$`, 'i').exec(text)
      if (after) return [after[1]?.trim() ?? '', reaction]
      const before = new RegExp(`^${who}(?:${words})\\s+(.+)$`, 'i').exec(text)
      if (before?.[1]) return [before[1], reaction]
    }
    return [text, '']
  }
}

/** What stands between commas and "and", but for those in brackets. */
function piecesOf(list: string) {
  const pieces: Piece[] = []
  let [start, joint] = [0, '']
  for (const { 0: found, index } of list.matchAll(separator)) {
    const before = list.slice(0, index)
    if (before.lastIndexOf('(') > before.lastIndexOf(')')) continue
    pieces.push({ text: list.slice(start, index).trim(), joint })
    start = index + found.length
    joint = found
  }
  pieces.push({ text: list.slice(start).trim(), joint })
  return pieces.filter(({ text }) => text)
}

const isOneWord = (text: string) => /^[\p{L}'’-]+$/u.test(text)
/** Not "iPad". */
const capitalised = (text: string) => text.replace(/^\p{Ll}(?!\p{Lu})/u, (letter) => letter.toUpperCase())
const shortened = (text: string) => (text.length > 80 ? `${text.slice(0, 79).trim()}…` : text)
