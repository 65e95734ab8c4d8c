import { is, isCounted, isMark, isSomebody, isTitled, type Word } from './gift-words'

/** What stands between two marks, or before and after "and" or a giver. */
export interface Phrase {
  /** The mark or "and" before it: "." where the sentence begins, and nothing where only its meaning does. */
  joint: string
  words: Word[]
  /** "Presents:" */
  isHeading?: boolean
  /** Who gave it comes next: "from Nan" */
  isGiven?: boolean
}

export function phrasesOf(sentence: Word[]) {
  const phrases: Phrase[] = []
  let open: Phrase = { joint: '.', words: [] }
  let isList = false
  for (const [at, word] of sentence.entries()) {
    const isBehindGiver = !!sentence[at - 1]?.gift
    const isJoint =
      isMark(word) || (is(word, 'joint') && (isBehindGiver || isList || begins(sentence, at + 1)))
    const isRemark = is(word, 'remark') && !isTitled(word) && !is(open.words[0], 'remark', 'addition')
    if (open.words.length > 0 && (isJoint || isBehindGiver || word.gift || isRemark)) {
      phrases.push({ ...open, isHeading: word.text === ':', isGiven: word.gift === 'before' })
      open = { joint: '', words: [] }
    }
    if (isJoint) open.joint = word.lower
    else open.words.push(word)
    isList ||= word.text === ','
  }
  return open.words.length > 0 ? [...phrases, open] : phrases
}

/** In "a hat and a scarf" another gift begins, in "salt and pepper mills" maybe not. */
const begins = (sentence: Word[], at: number) =>
  isSomebody(sentence[at]) ||
  !!sentence[at]?.gift ||
  isCounted(sentence, at) ||
  is(sentence[at], 'addition', 'remark', 'giving', 'making', 'story', 'loved', 'liked', 'disliked')
