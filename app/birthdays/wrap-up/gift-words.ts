/** A word or a mark between words, or the names of everybody who gave something together. */
export interface Word {
  text: string
  lower: string
  /** Who it names, as it is written on a card. */
  giver?: string
  /** It only looks like a name. */
  isGuess?: boolean
  /** Where their gift stands: "Nan gave her a hat", "a hat from Nan". */
  gift?: 'behind' | 'before'
  /** Maybe they gave nothing, or it wasn't their birthday. */
  isDoubted?: boolean
}

export const wordOf = (typed: string): Word => {
  const isSmiley = /^\p{Extended_Pictographic}/u.test(typed)
  const text = /^(?:[-–—=]*>|[-–—=]+|→)$/.test(typed) ? '-' : isSmiley ? ',' : typed
  return { text, lower: text.toLowerCase().replaceAll('’', "'") }
}

/** Whom a word names: "Nan's" and "nan" are one. */
export const nameOf = (typed = '') => wordOf(typed).lower.replace(/'s?$/, '')

/** As it was typed. */
export const textOf = (words: Word[]) =>
  words
    .map(({ text }) => text)
    .join(' ')
    .replace(/ (?=[,:)?])|(?<=\() /g, '')

/** What small words mean when people write about presents. */
const meanings = {
  joint: ', and & + plus but',
  /** Before a gift or a relative. */
  owner: 'a an the some my our your his her their all both just only then also finally',
  /** Begins a gift: "and a hat" is another, "and pepper mills" may not be. */
  amount: 'a an some two three four five six another lots loads his her their',
  giving: 'gave took got bought brought sent gifted',
  /** Also describe a gift: "Nan knitted her a hat", "a knitted hat". */
  making:
    'made knitted crocheted sewed baked painted drew built chose picked ordered treated clubbed chipped',
  afterGiving: 'together in for to with her him them me us',
  receiving: 'got received given opened unwrapped',
  /** Goes on about the gift before. */
  remark: `which who because so though although when while as she he they she's he's they're it's already too again nobody
    didn't doesn't don't isn't wasn't need needs one's we i bless what anyway never wrong fit fits
    broken broke`,
  /** The same, right behind somebody: "from Nan in the wrong size". */
  addition:
    'in with for at on to it not from next was were is has this last first today yesterday yet over x xx',
  /** Part of a story, and of no gift's name. */
  story: `she he they we i it him them me us was were is are am has had have did do went came gone not told said thanks
    thank paid gave got bought sent forgot she'd he'd they'd can't didn't doesn't don't isn't wasn't`,
  /** No gift, also among other small words: "Hiya", "too tired to write much". */
  chat: `hi hiya hello hey dear sorry ok okay right phew wow thanks spoilt rotten love ever tired exhausted knackered write
    much well far rest more will tomorrow later what of before breakfast`,
  /** What a story ends with that tells of no gift: "She had a brilliant day", "the food was great". */
  occasion: `day time birthday party morning afternoon evening year lovely great brilliant nice good fun`,
  title: 'presents present gifts gift birthday list received everything things bits stuff others main',
  /** Above a list, but also gifts: "Toys: a kite", "toys from Nan". */
  category: 'toys clothes books games money vouchers loved liked hated',
  detail: 'size age red blue green yellow pink purple orange black white grey brown navy gold silver',
  /** Give things, but also stand before them: "school shoes", "family tickets". */
  group: `i we me us everyone everybody someone somebody friend friends family kids children mates partner pop school work
    nursery church girls boys lads class team boss coach`,
  /** Inside a name: "Mrs van der Berg" */
  inName: 'van von de der den di da du la le el al bin',
  /** Which relative or friend it is: "her best friend". */
  which: 'best big little great older younger old other',
  /** May stand before what was done or felt: "very kindly gave", "she really loved". */
  filler: `which that he she her they he's she's they're is was were has have had so very really absolutely totally quite
    also both all each then just even kindly generously big huge there`,
  loved: 'love loves loved adores adored thrilled delighted chuffed obsessed hit',
  liked: 'like likes liked keen pleased fussed impressed',
  disliked: 'hate hates hated disliked',
  afterReaction: 'with on about',
  referring: 'it them this that those both everything all so much lot',
}

type Meaning = keyof typeof meanings
const words = new Map(
  Object.entries(meanings).map(([meaning, list]) => [meaning, new Set(list.split(/\s+/))]),
)

export const is = (word: Word | undefined, ...any: Meaning[]) =>
  !!word && any.some((meaning) => words.get(meaning)?.has(word.lower))

/** The place behind these words: there are never more than a few. */
export function skip(words: Word[], start: number, ...any: Meaning[]) {
  let at = start
  while (at < start + 5 && is(words[at], ...any)) at++
  return at
}

/** The place of the gift behind "gave her" or "very kindly bought him", if that stands here. */
export function behindGiving(words: Word[], start: number) {
  // "Sam's present was Lego"
  if (is(words[start], 'title') && /^(?::|was|is)$/.test(words[start + 1]?.lower ?? '')) return start + 2
  const verb = skip(words, start, 'filler')
  const gift = skip(words, verb + 1, 'afterGiving')
  const isMade = is(words[verb], 'making') && (gift > verb + 1 || isCounted(words, gift))
  return is(words[verb], 'giving') || isMade ? gift : 0
}

/** "A hat", "£20", "the red kite", but not "the Chocolate Factory" */
export const isCounted = (words: Word[], at: number) =>
  is(words[at], 'amount') ||
  /^[£\d]/.test(words[at]?.text ?? '') ||
  (words[at]?.text === 'the' && /^\p{Ll}/u.test(words[at + 1]?.text ?? ''))

export const isFrom = (word: Word | undefined) => /^(?:from|form|frm)$/.test(word?.lower ?? '')
export const isSomebody = (word: Word | undefined) => !!word?.giver && !word.isGuess
export const isMark = (word: Word | undefined) => !word || (!word.giver && !/[\p{L}\d£&+]/u.test(word.lower))
export const isCapital = (word: Word | undefined) =>
  !!word &&
  /^\p{Lu}[\p{L}'’.-]*$/u.test(word.text) &&
  !is(word, 'story', 'title', 'category', 'remark', 'addition')
/** "Who" in "Guess Who" */
export const isTitled = (word: Word | undefined) => /^\p{Lu}\p{Ll}/u.test(word?.text ?? '')
export const capitalised = (text: string) =>
  text.replace(/^\p{Ll}(?!\p{Lu})/u, (letter) => letter.toUpperCase())
