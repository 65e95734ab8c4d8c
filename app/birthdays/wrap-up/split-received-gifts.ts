import { sentencesOf } from './cut-into-words'
import { behindGiving, capitalised, is, isCounted, isSomebody, skip, textOf, type Word } from './gift-words'
import { Givers } from './givers'
import { type Phrase, phrasesOf } from './phrases'
import { emptyProposal, mostGifts, type ReceivedGiftProposal } from './received-gift'

/**
 * Finds the gifts in what somebody wrote about the birthday of a `person`: "Nan gave her a jumper", "Lego from Sam",
 * "Sam: Lego", and lists of these. The names of the household are `known`. What it doesn't understand becomes a gift in
 * the words as typed, with a warning: nobody's gift gets lost.
 */
export function splitReceivedGifts(text: string, { person = '', known = [] as readonly string[] } = {}) {
  const givers = new Givers(known, person)
  const reader = new Reader()
  for (const sentence of sentencesOf(text, [...known, person])) reader.read(givers.findIn(sentence))
  reader.read([])
  const { gifts, warnings } = reader
  const unnamed = gifts.filter(({ giverName }) => !giverName)
  for (const { giftName, reaction } of unnamed) {
    if (reaction)
      warnings.push(`Check “${shortened(giftName)}”: you wrote how it was liked, not who gave it.`)
    // "Lovely day! Lego from Sam, a hat from Nan"
    else if (unnamed.length === 1 && gifts.length > 2) warnings.push(keptAsTyped(giftName))
  }
  return { gifts, warnings: [...new Set(warnings)] }
}

class Reader {
  readonly gifts: ReceivedGiftProposal[] = []
  readonly warnings: string[] = []
  /** The last gift with each word in its name, for "She loved the Lego". */
  readonly #byWord = new Map<string, ReceivedGiftProposal>()
  /** Who gave what comes next, and whether a gift of theirs is still to come. */
  #giver = ''
  #isWaiting = false
  /** Who stands above these lines. */
  #heading = ''
  /** Where the gifts begin that may be from whoever is named next. */
  #unnamed = 0

  read(sentence: Word[]) {
    const phrases = phrasesOf(sentence)
    if (sentence.length === 0) this.#heading = ''
    else if (sentence.at(-1)?.text === '?' && this.gifts.length > 0) return this.#note(sentence.slice(0, -1))
    if (!this.#isWaiting) this.#giver = this.#heading
    this.#unnamed = this.gifts.length
    for (const [place, phrase] of phrases.entries()) this.#phrase(phrase, phrases[place + 1])
    // "Nan:" above her gifts
    if (this.#isWaiting && (phrases.length === 1 || phrases.at(-1)?.words.length === 0))
      this.#heading = this.#giver
    else if (this.#isWaiting) this.#nameNext('')
  }

  #phrase({ joint, words }: Phrase, next: Phrase | undefined) {
    const [first, second] = words
    // "Presents:"
    const isTitle = next?.joint === ':' && words.some((word) => is(word, 'title', 'category'))
    if (words.every((word) => is(word, 'title', 'owner')) || (isTitle && !words.some(isSomebody))) return
    if (first?.giver && isSomebody(first) && !second) return this.#name(first.giver)
    // "harry: lego"
    if (next?.joint === ':' && first && !second && !is(first, 'amount'))
      return this.#nameNext(capitalised(first.text), true)
    const liked = reactionIn(words)
    if (liked) return this.#react(liked.reaction, words.slice(liked.end))

    // "Nan gave her a hat", "Nan £20", "and gave her a scarf"
    const start = first?.giver ? 1 : 0
    const gift = behindGiving(words, start) || (isSomebody(first) && isCounted(words, 1) ? 1 : 0)
    if (gift && first?.giver) this.#nameNext(first.giver, first.isGuess && second?.text === '-')
    if (gift && this.#giver) return this.#gift(words.slice(gift))

    const got = skip(words, skip(words, 0, 'beforeReaction'), 'beforeGiving')
    if (is(words[got], 'receiving') && joint !== '(') {
      this.#nameNext('')
      return this.#gift(words.slice(got + 1))
    }
    // "Lego - Olivia", "Monopoly - Ludo"
    const last = this.gifts.at(-1)
    if (joint === '-' && last?.giverName === '' && this.gifts.length > this.#unnamed) {
      last.giftName += ` - ${textOf(words)}`
      this.warnings.push(keptAsTyped(last.giftName))
      return
    }
    const isAside =
      /^(?:[-(]?|but)$/.test(joint) && !words.some((word) => isSomebody(word) || word.lower === 'from')
    const isDetail = is(first, 'detail') && (!second || isCounted(words, 1))
    if (last && !this.#isWaiting && (isAside || isDetail || is(first, 'remark'))) {
      // "Lego from grandad smith"
      const isMaybeName = !joint && last.giverName && !is(first, 'remark', 'addition')
      if (isMaybeName) this.warnings.push(`Check which gifts are from ${last.giverName}.`)
      this.#note(words)
    } else this.#gift(words, '', !next && joint === '.')
  }

  /** "Lego", "a jumper from Nan", "both from Nan" */
  #gift(words: Word[], reaction = '', isAlone = false) {
    const from = words.findLastIndex(
      ({ lower }, at) => lower === 'from' || (/^(?:off|by)$/.test(lower) && isSomebody(words[at + 1])),
    )
    const source = words.slice(from + 1)
    const [named] = source
    const isTold = !named?.giver && source.some((word) => is(word, 'story'))
    // "Nan gave her a postcard from Rome"
    if (from < 0 || !named || isTold || (this.#isWaiting && named.isGuess)) return this.#add(words, reaction)
    const giver = named.giver ?? capitalised(textOf(source))
    const isGuess = !isSomebody(named) && (words[from]?.text !== 'from' || / (?:and|&) /.test(giver))
    const thing = words.slice(0, from)
    if (thing.every((word) => is(word, 'title', 'owner', 'referring', 'beforeReaction')))
      return this.#name(giver, isGuess, isAlone)
    if (this.#add(thing, reaction)) this.#nameLast(giver, isGuess)
    this.#giver = this.#heading
  }

  /** They gave what stands before them, or else what comes next. */
  #name(giver: string, isGuess = false, isAlone = false) {
    const isOpen = this.gifts.at(-1)?.giverName === '' && (isAlone || this.gifts.length > this.#unnamed)
    if (isOpen) this.#nameLast(giver, isGuess)
    else this.#nameNext(giver, isGuess)
  }

  /** Whoever is still waiting for a gift is kept as typed. */
  #nameNext(giver: string, isGuess = false) {
    if (this.#isWaiting) this.#add([{ text: this.#giver, lower: '', giver: this.#giver }])
    this.#giver = giver
    this.#isWaiting = giver !== ''
    this.#unnamed = this.gifts.length
    if (isGuess) this.warnings.push(`Check which gifts are from ${giver}.`)
  }

  /** "A book, socks and a scarf from Nan" are most likely all hers. */
  #nameLast(giver: string, isGuess: boolean) {
    const others = this.gifts.slice(this.#unnamed, -1).filter(({ giverName }) => !giverName)
    for (const gift of [...others, ...this.gifts.slice(-1)]) gift.giverName = giver
    if (isGuess || others.length > 0) this.warnings.push(`Check which gifts are from ${giver}.`)
    this.#unnamed = this.gifts.length
  }

  #add(typed: Word[], reaction = '') {
    if (typed.length === 0) return false
    this.#isWaiting = false
    const end = typed.findLastIndex(({ lower }) => !/^(?:all|both|is|was)$/.test(lower)) + 1
    const name = typed.slice(skip(typed, 0, 'owner'), end)
    // "Tom: nothing yet", "gave her two: a hat and a scarf"
    if (/^(?:no|nothing)$/.test(name[0]?.lower ?? '') || typed.every((word) => is(word, 'amount')))
      return false
    const isUnclear =
      name.length > 9 ||
      is(typed[0], 'remark', 'addition') ||
      name.some((word) => is(word, 'story') || isSomebody(word))
    const giftName = isUnclear ? textOf(typed) : capitalised(textOf(name))
    const gift = { ...emptyProposal, giftName, giverName: name.some(isSomebody) ? '' : this.#giver, reaction }
    this.gifts.push(gift)
    for (const { lower } of name) this.#byWord.set(stem(lower), gift)
    if (isUnclear) this.warnings.push(keptAsTyped(giftName))
    else if (/ (?:and|plus) /i.test(giftName))
      this.warnings.push(`“${shortened(giftName)}” may be more than one gift.`)
    return true
  }

  /** Says more about the last gift, unless it tells of somebody else. */
  #note(words: Word[]) {
    const gift = this.gifts.at(-1)
    const isOther = words.some(
      (word, at) =>
        isSomebody(word) ||
        (is(word, 'giving', 'making') && !is(word, 'receiving') && isCounted(words, at + 1)),
    )
    if (!gift || isOther) this.#add(words)
    else if (is(words[0], 'detail')) gift.variantDetail += `${gift.variantDetail && ', '}${textOf(words)}`
    else gift.notes += `${gift.notes && '. '}${capitalised(textOf(words))}`
  }

  /** How "it", "them both", "everything" or "the Lego" was liked. */
  #react(reaction: string, about: Word[]) {
    const end = skip(about, 0, 'referring')
    const known = this.#byWord.get(stem(about.at(-1)?.lower ?? ''))
    if (about.length > 0 && end === 0 && !known) return this.#gift(about, reaction)
    const said = textOf(about.slice(0, end))
    const count = /\b(?:all|everything)\b/i.test(said) ? mostGifts : /\bboth\b/i.test(said) ? 2 : 1
    for (const gift of end === 0 && known ? [known] : this.gifts.slice(-count)) gift.reaction = reaction
    if (end > 0 && end < about.length) this.#note(about.slice(end))
  }
}

/** "She really loved", "didn't like", "not keen on": how, and where the words for it end. */
function reactionIn(words: Word[]) {
  const start = skip(words, 0, 'beforeReaction')
  const isNot = /^(?:not|\w+n't)$/.test(words[start]?.lower ?? '')
  const at = isNot ? skip(words, start + 1, 'beforeReaction') : start
  const reaction = (['loved', 'liked', 'disliked'] as const).find((kind) => is(words[at], kind))
  // "Love hearts" are sweets.
  const isSaid = at > 0 || /d$/.test(words[at]?.lower ?? '') || is(words[at + 1], 'referring')
  if (reaction && isSaid)
    return { reaction: isNot ? 'disliked' : reaction, end: skip(words, at + 1, 'afterReaction') }
}

const stem = (word: string) => word.replace(/s$/, '')
const shortened = (text: string) => (text.length > 80 ? `${text.slice(0, 79).trim()}…` : text)
const keptAsTyped = (name: string) => `Check “${shortened(name)}”: it's kept as you typed it.`
