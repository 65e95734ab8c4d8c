import {
  afterName,
  amount,
  aspect,
  category,
  clause,
  colour,
  determiner,
  feeling,
  givingToo,
  goesOn,
  leadingWord,
  listTitle,
  noGiver,
  occasion,
  question,
  receiver,
  refersBack,
  sentenceEnd,
  separator,
  state,
  story,
  unnamed,
} from './gift-words'
import { capitalised, Givers, isOneWord } from './givers'
import { inUsualWords } from './in-usual-words'
import { type People, Phrases } from './phrases'
import { emptyProposal, type ReceivedGiftProposal, type ReceivedGiftReaction } from './received-gift'

/**
 * Finds the gifts in what somebody wrote about a birthday, such as "Nan gave her a jumper, Lego from Sam". What it
 * doesn't understand becomes a gift in the words as typed, with a warning: nobody's gift gets lost.
 */
export function splitReceivedGifts(text: string, people: People = {}) {
  const reader = new Reader(people, text)
  // Some number their gifts in one line.
  const lines = text.split(
    /[\n;•]|\s(?=\d[.)]\s)|(?<=:.*),\s(?=\p{Lu}\S*(?:\s\S+)?:\s)|,\s(?=from\s[^,:]{1,40}:\s)|(?<=\s[-–—]\s[^\n]{1,80})\s\/\s/u,
  )
  for (const [place, line] of lines.entries()) {
    const item = line.replace(/^\s*(?:[-–—*]|\d+[.)])\s+/, '').trim()
    if (!lines[place + 1]?.trim() && reader.isGiverOfLast(item)) continue
    if (reader.isHeading(item)) continue
    if (place === 0 && isTitleOf(item, lines.slice(1))) {
      reader.keep(item)
      continue
    }
    for (const [place, sentence] of item.split(sentenceEnd).entries()) reader.read(sentence.trim(), place > 0)
  }
  reader.doubtOpening(text)
  return { gifts: reader.gifts, warnings: reader.warnings }
}

/** "Received so far", above lines that each name who gave what. */
const isTitleOf = (line: string, others: string[]) =>
  others.length > 1 && !pairPattern.test(line) && others.every((other) => pairPattern.test(other))
const pairPattern = /\s[-–—]+\s|:\s|\(|\sfrom\s/i

/** "Lego - she has it already", "Jumper from Nan - wrong size". */
const remarkAfter = /^(.+?\sfrom\s.+?|.+?(?=\s+[-–—]+\s+(?:she|he|they|it)\s))\s+[-–—]+\s+(.+)$/i
/** "All from Nan", "that was from Nan" */
const afterwardsFrom =
  /^(?:(?:all|both|which|that|those|this|these|they|it)\s+)?(?:(?:was|were|is|are|came)\s+)?from\s+(.+)$/i
/** "Hat, gloves and scarf all from Nan" */
const allFrom = /\s+(?:all|both)(?=\s+from\s)/i
/** "and she's using it already" */
const startsRemark = /^(?:(?:she|he|they|it)\b|\w+\s+(?:it|them|her|him)\b)/i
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
  /** Who gave all that is listed here. */
  heading: string
}

class Reader {
  readonly gifts: ReceivedGiftProposal[] = []
  readonly warnings: string[] = []
  readonly #givers: Givers
  readonly #phrases: Phrases
  #heading = ''
  /** Where the gifts of this sentence begin that nobody is named for yet. */
  #unnamed = 0
  /** Something was said before it on the same line. */
  #isFurther = false
  /** What is said now seems to be about the gift before. */
  #isRemark = false

  constructor(people: People, text: string) {
    this.#givers = new Givers(people.known ?? [])
    this.#phrases = new Phrases(people, this.#givers, text)
  }

  /** "Nan" or "From Nan:" on a line of its own names who gave what stands below it, up to an empty line. */
  isHeading(line: string) {
    const title = listTitle.exec(line)
    const name = (title ? (title[1] ?? '') : line).replace(/^from\s+/i, '').replace(/\s*:$/, '')
    if (title) this.#heading = this.#givers.isJustSomebody(name) ? name : ''
    if (title) return true
    const isJustSomebody = this.#givers.isJustSomebody(name)
    const isNamed = isJustSomebody || (line.endsWith(':') && name !== '')
    if (isNamed || !line) this.#heading = isNamed && !aboutGifts.test(name) ? name : ''
    return isNamed || !line
  }

  /** "From Nan" with nothing below it says who gave what stands above. */
  isGiverOfLast(line: string) {
    const last = this.gifts.at(-1)
    const [, name = ''] = /^from\s+([^:]+)$/i.exec(line) ?? []
    if (!last || last.giverName || this.#heading || !this.#givers.isJustSomebody(name)) return false
    last.giverName = this.#givers.nameOf(name)
    return true
  }

  /** "A lovely day. Lego from Nan, a kite from Sam": where all others are from somebody, it may be no gift. */
  doubtOpening(text: string) {
    const [first, ...others] = this.gifts
    const [opening = '', ...more] = text.trim().split(sentenceEnd)
    const isAlone =
      !!first &&
      wordsOf(opening.replace(/^got\s+(?!an?\s)/i, '').replace(leadingWord, '')).join() ===
        wordsOf(first.giftName).join()
    if (
      isAlone &&
      more.length > 0 &&
      !first.giverName &&
      others.length > 1 &&
      others.every(({ giverName }) => giverName)
    )
      this.warnings.push(`Check “${shortened(first.giftName)}”: it's kept as you typed it.`)
  }

  keep(typed: string) {
    this.#add(typed, '', '', true)
  }

  read(typed: string, isFurther: boolean) {
    this.#unnamed = this.gifts.length
    this.#isFurther = isFurther
    this.#isRemark = false
    this.#phrases.isTold = false
    if (question.test(typed)) return
    const last = this.gifts.at(-1)
    const [, aside = '', source = ''] = /^\(([^()]+?)(?:,?\s+from\s+([^()]+))?\)$/i.exec(typed) ?? []
    // "A unicorn! (a toy one, from Nan)"
    if (source && last && !last.giverName) {
      last.giverName = this.#givers.nameOf(source)
      last.notes ||= capitalised(aside)
      return
    }
    const sentence = inUsualWords(typed)
    const heading = /^(.{1,60}?)\s*:\s+(.+)$/.exec(sentence)
    const isTurned =
      !!heading?.[2] && this.#givers.isJustSomebody(heading[2]) && !this.#givers.isKnown(heading[1] ?? '')
    const [, title = '', list = sentence] = isTurned ? ['', heading[2], heading[1]] : (heading ?? [])
    // "Nan: jumper" and "Nan gave her two: a jumper and a hat", but not "Presents: jumper".
    const [told = ''] = this.#givers.isKnown(title) ? [title] : title.split(/,|\bbut\s+/).slice(-1)
    // "Nan knows her well: a crate of oranges"
    const [, owner = ''] = /^(.+)['’]s\s+\S+$/.exec(told) ?? []
    const isOwner = this.#givers.isKnown(owner) && !this.#phrases.isPerson(owner)
    const teller =
      this.#phrases.subjectOf(told) ??
      (isOwner ? owner : undefined) ??
      ((amount.test(list) && this.#phrases.nameAndRest(told)[0]) || undefined)
    const from = title.replace(
      /^(?:(?:(?:\w+\s+){0,2}(?:presents?|gifts?)|everything|all|these|those)\s+)?from\s+/i,
      '',
    )
    const giver = teller ?? (from === title ? title : this.#givers.nameIn(from))
    const isGiver =
      !!teller ||
      (!aboutGifts.test(giver) &&
        !category.test(title) &&
        (giver !== title || this.#givers.isSomebody(title)))
    const first = this.gifts.length
    // "Loved: the scooter"
    const [untold, reaction] = this.#phrases.reactionIn(title)
    const isReaction = !!reaction && !untold
    this.#list(piecesOf(list), heading && isGiver && !isReaction ? giver : this.#heading)
    for (const gift of this.gifts.slice(first)) {
      if (isReaction) gift.reaction ||= reaction
      else if (title && !isGiver && !aboutGifts.test(title)) gift.notes ||= capitalised(title)
    }
  }

  #list(pieces: Piece[], heading: string) {
    let giver = heading
    const areSeveral = pieces.some(({ text }) => allFrom.test(text))
    const hasCommas = areSeveral || pieces.some(({ joint }) => joint.includes(','))
    while (pieces.length > 0) {
      const piece = this.#nextPiece(pieces, hasCommas)
      const [told, reaction] = this.#phrases.reactionIn(piece.text)
      const [, one = '', other = '', aside = ''] = /^(.+?)\s+[-–—]+\s+(.+?)\s+[-–—]+\s+(.+)$/.exec(told) ?? []
      const isBetween = this.#givers.isKnown(one) || this.#givers.isKnown(other)
      const [, rest = told, remark = ''] = isBetween
        ? [told, `${one} - ${other}`, aside]
        : (remarkAfter.exec(told) ?? [])
      giver = this.#piece(rest, { piece, pieces, reaction, giver, heading })
      const last = this.gifts.at(-1)
      if (last && remark) last.notes = capitalised(remark)
    }
  }

  /** Adds its gift, or what it says about the last one. Answers whose gifts come next. */
  #piece(rest: string, context: Context): string {
    const { piece, pieces, reaction, giver, heading } = context
    const last = this.gifts.at(-1)
    if (!rest) {
      if (reaction && last) last.reaction = reaction
      return giver
    }
    const [, somebody = rest] = /^\((.+)\)$/.exec(rest) ?? []
    if (!reaction && this.#givers.isJustSomebody(somebody)) {
      // "Grandad, a penknife", but also "A penknife, Grandad" and "A penknife! (Grandad)".
      if (!piece.joint && pieces.length > 0 && somebody === rest) return rest
      if ((piece.joint || this.#isFurther) && last && !last.giverName) {
        last.giverName = this.#givers.nameOf(somebody)
        return giver
      }
    }
    const from = afterwardsFrom.exec(somebody)?.[1]
    const [sender, sent] = this.#phrases.nameAndRest(from ?? '')
    if (sent && (!last || last.giverName) && /^[\p{L}\d]/u.test(sent) && !afterName.test(` ${sent}`)) {
      this.#add(sent, sender, reaction)
      return sender
    }
    if (from) {
      const named = this.#withOthers(from, pieces)
      // "A jumper, from Nan", but also "From Nan, a jumper".
      const isAfterwards = piece.joint || pieces.length === 0
      // No name, and nothing behind it.
      if (pieces.length === 0 && /[:=]/.test(named)) this.#add(rest, '', reaction, true)
      if (!isAfterwards || !last || last.giverName) return named
      last.giverName = this.#givers.nameOf(named)
      if (/^(?:all|both)\b/i.test(somebody)) {
        // "A hat and gloves. Both from Nan"
        this.#unnamed = Math.min(
          this.#unnamed,
          this.gifts.findLastIndex((gift) => gift !== last && gift.giverName) + 1,
        )
        this.#nameThoseBefore(named, true)
      }
      return giver
    }
    const [, detail = '', source = ''] =
      /^((?:in\s+)?(?:size|age)\s+\S+|\w+)(?:\s+(from\s.+))?$/i.exec(rest) ?? []
    if (last && piece.joint && colour.test(detail)) {
      last.variantDetail = [last.variantDetail, detail].filter(Boolean).join(', ')
      return source ? this.#piece(source, context) : giver
    }
    const given = this.#phrases.given(rest)
    if (given?.[1] && noGiver.test(`${given[1]} `) && !/^(?:she|he|they)$/i.test(given[1])) {
      if (!last || !(this.#isFurther || piece.joint) || !refersBack.test(rest))
        this.#add(rest, '', reaction, true)
      else last.notes = [last.notes, capitalised(rest)].filter(Boolean).join('. ')
      return giver
    }
    // "Bee got Lego from Sam", by a name that only the family knows.
    const isNickname =
      !!given?.[2] &&
      (/\sgot\s.+\sfrom\s/i.test(rest) ||
        (this.#phrases.isPerson(given[1] ?? '') && /\sfrom\s/i.test(given[2]))) &&
      !receiver.test(given[2])
    const received = isNickname ? given[2] : this.#phrases.receiving.exec(rest)?.[1]
    if (given?.[1] && given[2] && !received) {
      this.#phrases.isTold = true
      const gift = given[2].replace(receiver, '').replace(this.#phrases.toPerson, '')
      this.#add(gift.replace(/\s+to\s+(?:her|him|them)$/i, ''), given[1], reaction)
      return given[1]
    }
    const more = givingToo.exec(rest)?.[1]
    if (more) {
      this.#add(more.replace(receiver, '').replace(this.#phrases.toPerson, ''), giver, reaction)
      return giver
    }
    const [gift, whose] = this.#phrases.giftAndGiver((received ?? rest).replace(allFrom, ''), !!received)
    const named = whose && this.#givers.nameIn(whose)
    if (!named && reaction && this.#reactTo(gift, reaction)) {
      this.#isRemark = true
      return giver
    }
    const isOnlyLiked = !named && !received && !!reaction && !!last && (this.#isFurther || !!piece.joint)
    if (isOnlyLiked && aspect.test(gift)) {
      last.notes = [last.notes, capitalised(piece.text)].filter(Boolean).join('. ')
      return giver
    }
    const isPlain = !named && !received && !determiner.test(gift)
    const isNamedGift = !!giver && !piece.joint
    const isRemark =
      (refersBack.test(gift) && !/\s[-–—]+\s/.test(gift)) ||
      state.test(this.#phrases.nameAndRest(gift)[1]) ||
      feeling.test(gift) ||
      (!!piece.joint && (startsRemark.test(gift) || this.#phrases.isPerson(gift))) ||
      ((!!piece.joint || this.#isFurther) && goesOn(gift))
    if (last && isPlain && !isNamedGift && isRemark && !gift.includes('£')) {
      last.notes = [last.notes, capitalised(gift)].filter(Boolean).join('. ')
      this.#isRemark = this.#isFurther
      return giver
    }
    const own = named && this.#withOthers(named, pieces)
    // After "Boots from Dad." it may be a remark.
    this.#isRemark ||= isPlain && !giver && !!last?.giverName && (this.#isFurther || !!piece.joint)
    // "Nan sent a cake, gone by teatime": a list would end in "and".
    const isBehind = !!giver && giver !== heading && /^\s*,\s*$/.test(piece.joint) && pieces.length === 0
    this.#add(gift, own || giver, reaction, isPlain && (this.#isRemark || isBehind))
    const added = this.gifts.at(-1)
    if (isOnlyLiked && added && added !== last)
      this.warnings.push(`Check “${shortened(added.giftName)}”: you wrote how it was liked, not who gave it.`)
    if (added && added !== last && named !== whose) this.#addBehind(added, whose.slice(named.length).trim())
    if (own) this.#nameThoseBefore(own, /and|plus/i.test(piece.joint) || allFrom.test(rest))
    // "Nan - jumper and a book"
    const isGiverFirst = named && /^\s+[-–—]+\s/.test(rest.startsWith(named) ? rest.slice(named.length) : '')
    return isGiverFirst ? own || giver : giver
  }

  /** What is said behind a name may be about the gift, or name another: "to go with the guitar from Dad". */
  #addBehind(gift: ReceivedGiftProposal, text: string) {
    if (/\sfrom\s|\b(?:gave|got|bought|made|knitted|sent)\s/i.test(text)) this.#add(text, '', '', true)
    else gift.notes ||= capitalised(text)
  }

  /** "She loved the Lego", or "them both", once they are known. */
  #reactTo(text: string, reaction: ReceivedGiftReaction) {
    const words = wordsOf(text.replace(leadingWord, ''))
    const isAbout = ({ giftName }: ReceivedGiftProposal) => {
      const name = wordsOf(giftName)
      return words.every((word) => name.includes(word)) || name.every((word) => words.includes(word))
    }
    const named = this.gifts.findLast(isAbout)
    const about = /^(?:them\s+)?both\b/i.test(text)
      ? this.gifts.slice(-2)
      : /^(?:everything|(?:them\s+)?all\b)/i.test(text)
        ? this.gifts
        : [named].filter((gift) => !!gift)
    for (const gift of about) gift.reaction = reaction
    return about.length > 0 || /^everything$/i.test(text)
  }

  /** The next piece, with what was cut off it only because of an "and" in its middle. */
  #nextPiece(pieces: Piece[], hasCommas: boolean): Piece {
    const piece = pieces.shift() ?? { text: '', joint: '' }
    for (let next = pieces[0]; next; next = pieces[0]) {
      const subject = this.#phrases.subjectOf(next.text)
      const others = pieces.findIndex(({ text }) => this.#phrases.subjectOf(text))
      // "Mum and Dad got him a bike": all before the verb are people.
      const arePeople =
        others >= 0 &&
        !this.#phrases.subjectOf(piece.text) &&
        !/\sfrom\s/i.test(piece.text) &&
        [piece, ...pieces.slice(0, others)].every(
          ({ text }) => this.#givers.isSomebody(text) || isOneWord(text),
        )
      const areNextGivers =
        this.#givers.isJustSomebody(next.text) && !!this.#phrases.subjectOf(pieces[1]?.text ?? '')
      // "Charlie and the Chocolate Factory"
      const isOneTitle = /^\p{Lu}/u.test(piece.text) && /^the\s\p{Lu}/u.test(next.text)
      const isNewGift =
        !!subject ||
        state.test(this.#phrases.nameAndRest(next.text)[1]) ||
        /^\w+\s+(?:it|them)\b/i.test(this.#phrases.nameAndRest(next.text)[1]) ||
        areNextGivers ||
        this.#phrases.receiving.test(next.text) ||
        (determiner.test(next.text) && !isOneTitle) ||
        /but/i.test(next.joint) ||
        startsRemark.test(next.text) ||
        !!this.#phrases.elided(next.text) ||
        givingToo.test(next.text) ||
        (/\sfrom\s/i.test(piece.text) && !piece.text.includes('(')) ||
        !!this.#phrases.reactionIn(next.text)[1] ||
        /^from\s/i.test(next.text) ||
        next.joint.includes(',') ||
        (hasCommas && (!/[&+]/.test(next.joint) || allFrom.test(next.text)))
      // "Scooter Mum and Dad", "Kite from Tom and Ellie (too small)"
      const [, other = next.text, aside = ''] = /^([^(]+?)\s*(\(.*)$/.exec(next.text) ?? []
      const isOther =
        !areNextGivers &&
        /and|&|\+/i.test(next.joint) &&
        this.#givers.isJustSomebody(other) &&
        /\sfrom\s/i.test(piece.text) === !!aside
      if (!arePeople && !isOther && isNewGift) break
      piece.text += next.joint + next.text
      pieces.shift()
    }
    return piece
  }

  /** "from Mum", and "and Dad" after it. */
  #withOthers(giver: string, pieces: Piece[]) {
    const isList = pieces.findIndex(({ text }) => !this.#givers.isSomebody(text))
    const others = isList < 0 ? pieces.length : isList
    const last = pieces.slice(0, others).findLastIndex(({ joint }) => /and|&|\+/i.test(joint))
    return giver + pieces.splice(0, last + 1).reduce((all, { joint, text }) => all + joint + text, '')
  }

  #add(typed: string, giver: string, reaction: ReceivedGiftReaction | '', isDoubtful = false) {
    // "A scooter which broke on day one"
    const [, text = typed, remark = ''] = (!isDoubtful && clause.exec(typed)) || []
    if (
      /^(?:nothing|forgot(?:ten)?$|not (?:much|a lot)|no (?:presents?|gifts?))\b|n['’]t\s.*\banything$/i.test(
        text,
      ) ||
      !/[\p{L}\d]/u.test(text)
    )
      return
    if (/^(?:nobody|no one)$/i.test(giver)) return
    const [, name = text, aside = ''] = /^(.+?)\s*\(([^)]*)\)$/.exec(text) ?? []
    const [first = ''] = name.split(' ')
    const isAboutSomebody = this.#givers.isKnown(first) || this.#givers.isJustSomebody(name)
    const isUnsure =
      isDoubtful ||
      isAboutSomebody ||
      unnamed.test(name) ||
      story.test(name) ||
      name.split(/\s+/).length > 9 ||
      /\s[-–—]+\s/.test(name)
    const giftName = isUnsure
      ? name
      : capitalised(
          name
            .replace(/^(?:but\s+|not\s+(?=the\s))/i, '')
            .replace(leadingWord, '')
            .replace(occasion, ''),
        )
    if (isUnsure) this.warnings.push(`Check “${shortened(name)}”: it's kept as you typed it.`)
    else if (/\s(?:and|plus)\s/i.test(name)) {
      this.warnings.push(`“${shortened(giftName)}” may be more than one gift.`)
    }
    const isDetail = colour.test(aside)
    this.gifts.push({
      ...emptyProposal,
      giftName,
      giverName: this.#givers.nameOf(giver),
      reaction,
      variantDetail: isDetail ? aside : '',
      notes: capitalised(remark || (isDetail ? '' : aside)),
    })
  }

  /** "A book, socks and a scarf from Nan" are most likely all hers. */
  #nameThoseBefore(giver: string, areHers: boolean) {
    if (areHers) {
      const unnamed = this.gifts.slice(this.#unnamed).filter(({ giverName }) => !giverName)
      for (const gift of unnamed) gift.giverName = this.#givers.nameOf(giver)
      if (unnamed.length > 0) this.warnings.push(`Check which gifts are from ${this.#givers.nameOf(giver)}.`)
    }
    this.#unnamed = this.gifts.length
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

/** One whale and two are the same. */
const wordsOf = (text: string) =>
  text
    .toLowerCase()
    .match(/[\p{L}\d]+/gu)
    ?.map((word) => word.replace(/(?<=..)s$/, '')) ?? []
const shortened = (text: string) => (text.length > 80 ? `${text.slice(0, 79).trim()}…` : text)
