import { cutText } from '~/app/core/text/cut-text'
import { isName, tidyName } from './picture-names'
import { isLevel, median, type Piece } from './picture-text'

/** The shop as the page names it: in a sentence, or at its head. */
export function findShop(pieces: readonly Piece[], height: number) {
  for (const { text } of pieces) {
    const [, name] = inSentence.exec(text) ?? []
    if (name) return { name, head: null }
  }
  const head = pieces.find((piece) => isName(piece) && !menu.test(piece.text))
  return head && isHeadOfPage(head, pieces, height)
    ? { name: cutText(tidyName(head.text), 100), head }
    : { name: null, head: null }
}

const inSentence =
  /\b(?:shopping (?:with|at)|order (?:from|with)|sold by:?) ([A-Z][\w&' -]{1,40}?)(?=[.,!]|$| (?:for|on)\b)/

/** Its menu beside it, large letters with something at the other side, or the first line of a receipt. */
function isHeadOfPage(head: Piece, pieces: readonly Piece[], height: number) {
  if (head.words.length > 4 || head.confidence < 60 || head.top > height / 5) return false
  const beside = pieces.filter((other) => other !== head && isLevel(other, head))
  const isLarge = head.size > 1.5 * median(pieces.map(({ size }) => size))
  return (
    beside.some(({ text }) => menu.test(text)) ||
    (isLarge && beside.length > 0) ||
    pieces.some(({ text }) => /^(vat no|tel\b|visa|mastercard)/i.test(text))
  )
}

const menu = /\b(search|account|basket|bag|cart|menu|filter|sign in|log in|wish ?list|inbox|help|stores)\b/i
