import { behindGiving, is, isCounted, isMark, isSomebody, type Word } from './gift-words'

/** What stands between two marks, or before and after "and". */
export interface Phrase {
  /** The mark or "and" before it: "." where the sentence begins, and nothing where only its meaning does. */
  joint: string
  words: Word[]
}

export function phrasesOf(sentence: Word[]) {
  const phrases: Phrase[] = []
  let open: Phrase = { joint: '.', words: [] }
  let isList = false
  const cut = (joint: string) => {
    if (open.words.length > 0) phrases.push(open)
    // ", and", "- a kite"
    else if (joint === 'and' || phrases.length === 0) return
    open = { joint, words: [] }
  }
  for (const [at, word] of sentence.entries()) {
    const isBehindFrom = !!sentence[at - 1]?.giver && sentence[at - 2]?.lower === 'from'
    if (isSomebody(word)) isList = false
    if (isMark(word)) {
      cut(word.text)
      isList ||= word.text === ','
    } else if (
      is(word, 'joint') &&
      (isBehindFrom || isList || !open.words.length || begins(sentence, at + 1))
    )
      cut(word.lower)
    else {
      const isRemark =
        is(word, 'remark') && /^\p{Ll}/u.test(word.text) && !is(open.words[0], 'remark', 'addition')
      if (isBehindFrom || (isRemark && open.words.length > 0)) cut('')
      if (open.words.length > 0 || !is(word, 'opening')) open.words.push(word)
    }
  }
  // "From Nan:"
  if (open.joint === ':') phrases.push(open)
  else cut('')
  return phrases
}

/** In "a hat and a scarf" another gift begins, in "salt and pepper mills" maybe not. */
const begins = (sentence: Word[], at: number) =>
  isSomebody(sentence[at]) ||
  (!!sentence[at]?.giver && behindGiving(sentence, at + 1) > 0) ||
  isCounted(sentence, at) ||
  is(sentence[at], 'remark', 'giving', 'making', 'receiving', 'story', 'loved', 'liked', 'disliked') ||
  sentence[at]?.lower === 'from'
