import { is, isSomebody, type Word } from './gift-words'

/** "Presents", "both", "lots of lovely things" */
export const isGeneral = (words: Word[]) =>
  words.every((word) => is(word, 'owner', 'amount')) ||
  (words.some((word) => is(word, 'title')) && words.every(isSmall))

/** "Hiya", "she had a brilliant day", but not "brilliant day out" */
export function namesNoGift(words: Word[]) {
  const isTold = words.some((word) => is(word, 'story', 'remark', 'chat')) && !words.some(isSomebody)
  const last = words.findLast((word) => !is(word, 'addition', 'chat'))
  return isTold && (is(last, 'occasion') || words.every(isSmall))
}

const isSmall = (word: Word) =>
  is(word, 'owner', 'amount', 'title', 'story', 'remark', 'chat', 'occasion', 'filler', 'addition')
