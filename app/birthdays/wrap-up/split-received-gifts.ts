import { sentencesOf } from './cut-into-words'
import {
  behindGiving,
  capitalised,
  is,
  isCapital,
  isCounted,
  isSomebody,
  isTitled,
  nameOf,
  skip,
  textOf,
  type Word,
} from './gift-words'
import { Givers, nextDoor } from './givers'
import { type Phrase, phrasesOf } from './phrases'
import { emptyProposal, type ReceivedGiftProposal } from './received-gift'
import { isGeneral, namesNoGift } from './remarks'

/**
 * Finds the gifts in what somebody wrote about the birthday of a `person`: "Nan gave her a jumper", "Lego from Sam",
 * "Sam: Lego", and lists of these. The names of the household are `known`. What it doesn't understand becomes a gift in
 * the words as typed, with a warning: nobody's gift gets lost.
 */
export function splitReceivedGifts(text: string, { person = '', known = [] as readonly string[] } = {}) {
  // A longer name can't stand in it.
  const names = new Set(known.filter(({ length }) => length <= text.length).map(nameOf)).add(nextDoor)
  const givers = new Givers(names, person)
  const reader = new Reader()
  for (const sentence of sentencesOf(text, names)) reader.read(givers.findIn(sentence))
  reader.read([])
  const { gifts, warnings } = reader
  const isSomebodyNamed = gifts.some(({ giverName }) => giverName)
  for (const { giftName, giverName, reaction, notes } of gifts) {
    const isOpen = !giverName && (isSomebodyNamed || reaction || notes)
    if (isOpen && !warnings.has(keptAsTyped(giftName)))
      warnings.add(`Check “${shortened(giftName)}”: who gave it?`)
  }
  return { gifts, warnings: [...warnings] }
}

class Reader {
  readonly gifts: ReceivedGiftProposal[] = []
  readonly warnings = new Set<string>()
  /** The last gift with each word in its name, for "She loved the Lego". */
  readonly #byWord = new Map<string, ReceivedGiftProposal>()
  /** Who gave what comes next, and whether a gift of theirs is still to come. */
  #giver = ''
  #isWaiting = false
  /** Who stands above these lines. */
  #heading = ''
  /** These may be from whoever is named next. */
  #open: ReceivedGiftProposal[] = []

  read(sentence: Word[]) {
    if (sentence.length === 0) this.#heading = ''
    // "Swap it for another?"
    if (sentence.at(-1)?.text === '?' && this.gifts.length > 0) return this.#note(sentence.slice(0, -1))
    if (!this.#isWaiting) this.#giver = this.#heading
    // "A watch. From his wife."
    if (sentence.length > 1 || sentence[0]?.gift !== 'before') this.#open = []
    const phrases = phrasesOf(sentence)
    for (const phrase of phrases) this.#phrase(phrase)
    // "Nan:" above her gifts
    if (this.#isWaiting && phrases.length === 1) this.#heading = this.#giver
    else if (this.#isWaiting) this.#nameNext('')
  }

  #phrase({ joint, words, isHeading, isGiven }: Phrase) {
    const [first, second] = words
    const last = this.gifts.at(-1)
    if (first?.giver && first.gift === 'behind') return this.#nameNext(first.giver, first.isDoubted)
    // "Nan gave her a postcard from Rome"
    if (first?.isGuess && first.gift === 'before' && !joint && last?.giverName) {
      last.giftName += ` ${first.text}`
      return
    }
    // "Presents from the party: a book (Megan)"
    if (first?.gift && /^[-(/]$/.test(joint) && last && !this.#isWaiting && this.#open.length === 0)
      this.#open = [last]
    if (first?.giver && (first.gift || (isSomebody(first) && !second)))
      return this.#name(first.giver, first.isDoubted)

    // "Presents:", "Two books:", and what a text begins with: "Right, before I forget:"
    const isOpening = !!second && !last && !this.#isWaiting
    const isTitle = isHeading && (isOpening || words.some((word) => is(word, 'title', 'category')))
    if ((isTitle && !words.some(isSomebody)) || isGeneral(words)) return
    // "harry: lego"
    if (isHeading && first && !second) return this.#nameNext(capitalised(first.text), true)
    const liked = reactionIn(words)
    if (liked) return this.#react(liked.reaction, words.slice(liked.end))

    // "and gave her a scarf"
    const gift = behindGiving(words, 0)
    if (gift && this.#giver) return this.#add(words.slice(gift))
    // "She got a hat from Nan"
    const got = skip(words, 0, 'filler')
    if (is(words[got], 'receiving') && joint !== '(') {
      const received = words.slice(got + 1)
      if (first?.isDoubted) this.warnings.add(`Check who got “${shortened(textOf(received))}”.`)
      this.#nameNext('')
      return isGeneral(received) ? undefined : this.#add(received)
    }

    // "She had a desk from us"
    const hasGiver = isGiven || this.#isWaiting
    if (hasGiver && isCounted(words, got)) return this.#add(words.slice(got))

    // "(too small)", "but he has it", "which was too loud"
    const isAside = /^(?:[-(]?|but)$/.test(joint) && !words.some(isSomebody)
    // "Size 6", but not "red kite"
    const isDetail = is(first, 'detail') && (!second || isCounted(words, 1))
    const isRemark = is(first, 'remark') && !isGiven
    if (last && !this.#isWaiting && (isAside || isDetail || isRemark)) this.#note(words)
    else if (hasGiver || !namesNoGift(words)) this.#add(words)
  }

  /** They gave what stands before them, or else what comes next. */
  #name(giver: string, isDoubted = false) {
    if (this.#open.length === 0) return this.#nameNext(giver, isDoubted)
    // "A book, socks and a scarf from Nan" are most likely all hers.
    if (isDoubted || this.#open.length > 1) this.warnings.add(checkGiver(giver))
    for (const gift of this.#open) gift.giverName = giver
    this.#open = []
    this.#giver = this.#heading
  }

  /** Whoever is still waiting for a gift is kept as typed. */
  #nameNext(giver: string, isDoubted = false) {
    const left = this.#giver
    this.#giver = ''
    if (this.#isWaiting) this.#add([{ text: left, lower: '', giver: left }])
    this.#giver = giver
    this.#isWaiting = giver !== ''
    this.#open = []
    if (isDoubted) this.warnings.add(checkGiver(giver))
  }

  #add(typed: Word[], reaction = '') {
    if (typed.length === 0) return
    const end = typed.findLastIndex(({ lower }) => !/^(?:all|both|is|was|for|her)$/.test(lower)) + 1
    const start = skip(typed, 0, 'owner')
    // "My Little Pony"
    const name = typed.slice(isTitled(typed[start - 1]) && isCapital(typed[start]) ? start - 1 : start, end)
    const isUnclear =
      name.length > 9 ||
      is(typed[0], 'remark', 'addition') ||
      name.some((word, at) => (is(word, 'story') && !(at > 0 && isTitled(word))) || isSomebody(word))
    const giftName = isUnclear ? textOf(typed) : capitalised(textOf(name))
    const isLeft = !this.#isWaiting && name.some(isSomebody)
    const gift = { ...emptyProposal, giftName, giverName: isLeft ? '' : this.#giver, reaction }
    if (!this.#isWaiting) this.#open.push(gift)
    this.#isWaiting = false
    // "Nothing from Tom"
    if (/^(?:no|nothing)$/.test(name[0]?.lower ?? '')) return
    this.gifts.push(gift)
    for (const { lower } of name) this.#byWord.set(stem(lower), gift)
    if (isUnclear) this.warnings.add(keptAsTyped(giftName))
    else if (/ (?:and|plus) /i.test(giftName))
      this.warnings.add(`“${shortened(giftName)}” may be more than one gift.`)
  }

  /** Says more about the last gift, unless it tells of somebody else. */
  #note(words: Word[]) {
    const gift = this.gifts.at(-1)
    const isOther = words.some(
      (word) =>
        isSomebody(word) || (words.length > 1 && is(word, 'giving', 'making') && !is(word, 'receiving')),
    )
    if (!gift || isOther) this.#add(words)
    else if (is(words[0], 'detail')) gift.variantDetail += `${gift.variantDetail && ', '}${textOf(words)}`
    else gift.notes += `${gift.notes && '. '}${capitalised(textOf(words))}`
  }

  /** How "it", "them both", "everything" or "the Lego" was liked. */
  #react(reaction: string, about: Word[]) {
    const end = skip(about, 0, 'referring')
    const known = this.#byWord.get(stem(about.at(-1)?.lower ?? ''))
    if (about.length > 0 && end === 0 && !known) return this.#add(about, reaction)
    const said = textOf(about)
    const count = /\b(?:all|everything)\b/i.test(said) ? this.gifts.length : /\bboth\b/i.test(said) ? 2 : 1
    for (const gift of end === 0 && known ? [known] : this.gifts.slice(-count)) gift.reaction = reaction
    if (end > 0 && end < about.length) this.#note(about.slice(end))
  }
}

/** "She really loved", "didn't like", "not keen on": how, and where the words for it end. */
function reactionIn(words: Word[]) {
  const start = skip(words, 0, 'filler')
  const isNot = /^(?:not|less|\w+n't)$/.test(words[start]?.lower ?? '')
  const at = isNot ? skip(words, start + 1, 'filler') : start
  const reaction = (['loved', 'liked', 'disliked'] as const).find((kind) => is(words[at], kind))
  // "Love Hearts" are sweets.
  const isSaid = at > 0 || !/^(?:love|like|hit)$/.test(words[at]?.lower ?? '')
  if (reaction && isSaid)
    return { reaction: isNot ? 'disliked' : reaction, end: skip(words, at + 1, 'afterReaction') }
}

const stem = (word: string) => word.replace(/s$/, '')
const shortened = (text: string) => (text.length > 80 ? `${text.slice(0, 79).trim()}…` : text)
const checkGiver = (name: string) => `Check which gifts are from ${name}.`
const keptAsTyped = (name: string) => `Check “${shortened(name)}”: it's kept as you typed it.`
