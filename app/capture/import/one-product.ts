import { sentencePattern } from '~/app/core/text/sentence'
import type { FoundGift } from './found-gift'
import { type Offer, offersIn, priceOf } from './product-price'
import { shopPattern } from './shop-lines'

/** The product of a copied page that sells one, or the two likeliest names. Lists, baskets and orders have none. */
export function giftsOfProduct(text: readonly string[]): FoundGift[] {
  // Below there are only reviews.
  const lines = text.slice(0, 300)
  const offers = offersIn(lines)
  const names = namesIn(lines, text, offers[0]?.place)
  const [best] = names
  if (!best) return []
  const next = names.find(({ line }) => !line.includes(best.line))
  const isPlain = !next || best.rank - next.rank >= 2
  // What is copied without a price has sentences, stars or crumbs around its name.
  const isDescribed =
    isPlain && lines.filter((line) => crumbs.test(line) || /★|[^.][.!?]$/.test(line)).length > 1
  if (offers.length > 0 ? !isAlone(names, text, offers) : !isDescribed) return []
  const price = priceOf(offers, lines, best)
  const isDoubtful = !isPlain || offers.length === 0
  const likely = isPlain ? [best] : [best, next]
  return likely.map(({ line, place }) => ({ name: line, price, line: '', place, isDoubtful }))
}

/** Names have big letters, stand at the top or above the price, and come back in crumbs, descriptions and reviews. */
function namesIn(lines: readonly string[], text: readonly string[], price = lines.length) {
  const wordsOf = (line: string) => [...new Set(line.toLowerCase().match(/\p{L}{3,}/gu))]
  const counts = new Map<string, number>()
  for (const word of text.flatMap(wordsOf)) counts.set(word, (counts.get(word) ?? 0) + 1)
  const top = lines.findIndex(Boolean)
  const scoreOf = (line: string, place: number) =>
    Math.min(line.match(/(?<![\p{L}\d'’-])\p{Lu}/gu)?.length ?? 0, 5) +
    Math.min(wordsOf(line).filter((word) => (counts.get(word) ?? 0) > 1).length, 4) / 2 +
    Number(place === top) +
    (line.includes(' ') ? Number(text.some((other) => other !== line && other.includes(line))) : -1) -
    Number(line === line.toUpperCase()) -
    2 * Number(detail.test(line) || sentencePattern.test(line))
  return [...lines.entries()]
    .filter(([, line]) => /\p{L}{2}/u.test(line) && line.length < 240 && !crumbs.test(line))
    .map(([place, line]) => ({ line, place, score: scoreOf(line, place) }))
    .map((name) => ({ ...name, rank: name.score - (name.place > price ? 3 : 0) }))
    .sort((one, other) => other.rank - one.rank)
}

/** "Colour: Moss", "4.6 out of 5", "£9", "★★" */
const detail = /^\p{L}[\p{L} ]{0,20}:|^(?!\d+ \p{Lu})[^\p{L}'"“‘]|[£%★]/u
const crumbs = /[|>»›]|\s[·•/]\s/

/** Whether no other name stands between the prices. */
function isAlone(names: ReturnType<typeof namesIn>, lines: readonly string[], offers: readonly Offer[]) {
  const [first = 0, last = 0] = [offers[0]?.place, offers.at(-1)?.place]
  const isOnce = (line: string) => lines.indexOf(line) === lines.lastIndexOf(line)
  const rival = names.find(({ place, line }) => place > first && place < last && isOnce(line))
  const details = lines.filter((line) => detail.test(line) || crumbs.test(line))
  if (!rival) return details.length > 1
  const isPlain = (names[0]?.score ?? 0) - rival.score > 2
  // Each product of a list has its button.
  return isPlain && lines.filter((line) => shopPattern.test(line)).every(isOnce)
}
