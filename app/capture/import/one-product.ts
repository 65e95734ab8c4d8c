import { sentencePattern } from '~/app/core/text/sentence'
import { lowest } from './copied-page'
import type { FoundGift } from './found-gift'
import { isAmountAlone, isSumAlone, shopPattern } from './shop-lines'

/** The product of a copied page that sells one, or the two likeliest names. Lists, baskets and orders have none. */
export function giftsOfProduct(text: readonly string[]): FoundGift[] {
  // "Customers also bought"
  const end = text.findIndex((line, at) => at === 300 || /\b(?:also|similar)\b/i.test(line))
  const lines = text.slice(0, end < 0 ? 300 : end)
  const offers = offersIn(lines)
  const [first = lines.length, last = 0] = [offers[0]?.place, offers.at(-1)?.place]
  const names = namesIn(lines, text, first)
  const [best] = names
  if (!best) return []
  const next = names.find(({ line }) => !line.includes(best.line))
  const isPlain = !next || best.score - next.score >= 2
  const isOnce = (line: string) => lines.indexOf(line) === lines.lastIndexOf(line)
  // Each product of a list has its name between the prices, and its button.
  const rival = names.find(({ place, line }) => place > first && place < last && isOnce(line))
  const isAlone = rival
    ? best.score - rival.score > 5 && lines.filter((line) => shopPattern.test(line)).every(isOnce)
    : text.filter((line) => detail.test(line) || crumbs.test(line)).length > 1
  // What is copied without a price has sentences, stars or crumbs around its name.
  const isDescribed =
    isPlain && lines.filter((line) => crumbs.test(line) || /★|[^.][.!?]$/.test(line)).length > 1
  if (offers.length > 0 ? !isAlone : !isDescribed) return []
  const price = priceOf(offers, best.place)
  const isDoubtful = !isPlain || offers.length === 0
  const likely = isPlain ? [best] : [best, next]
  return likely.map(({ line, place }) => ({ name: line, price, line: '', place, isDoubtful }))
}

/** The first prices of a page, each with the line above that says what for. Much else before the next begins a list. */
function offersIn(lines: readonly string[]) {
  const offers: { place: number; above: number; price: string }[] = []
  for (const [place, line] of lines.entries()) {
    if (!isAmountAlone(line)) continue
    const between = lines.slice((offers.at(-1)?.place ?? place) + 1, place).filter(Boolean)
    const again = between.filter((line) => lines.includes(line, place)).length
    if (between.length > 4 && again < between.length / 4) break
    const before = lines[place - 1] ?? ''
    const label = /^\p{Ll}|£/u.test(before) || before.split(' ').length > 5 ? '' : before
    // "per bottle when you mix six"
    const next = lines.slice(place + 1).find((line) => /^\p{L}/u.test(line) || isAmountAlone(line)) ?? ''
    const about = `${label} ${line} ${/^\p{Ll}/u.test(next) ? next : ''}`
    const price = lowest(`${label} ${line}`)
    const above = lines.findLastIndex((line, at) => at < place && line && !isAmountAlone(line))
    if (price && !isSumAlone(label) && !conditional.test(about)) offers.push({ place, above, price })
  }
  return offers
}

/** "£7 with a club card", "Subscribe & save £8" */
const conditional = /\b(?:with(?! \d)|when|(?<!non-)members?|\w*card|club|subscribe|repeat|bid|includes)\b/i

/** What a product costs, and with a choice, the price that comes again. */
function priceOf(offers: ReturnType<typeof offersIn>, name: number) {
  const above = offers[0]?.above
  const near = offers.filter((offer) => above !== name || offer.above === name)
  const prices = near.map(({ price }) => price)
  const [price = '', next = price, other] = new Set(prices)
  if (other || (next !== price && near.at(-1)?.above !== above))
    return prices.find((price, at) => prices.indexOf(price) < at) ?? ''
  // "£120", "Sale £95", but not "£1.60 per 100g"
  return Number(next) < Number(price) && Number(next) > Number(price) / 2 ? next : price
}

/** Names have big letters, stand at the top or above the price, and come back in descriptions and reviews. */
function namesIn(lines: readonly string[], text: readonly string[], price: number) {
  const wordsOf = (line: string) => [...new Set(line.toLowerCase().match(/\p{L}{3,}/gu))]
  const words = text.flatMap(wordsOf).sort()
  const again = new Set(words.filter((word, at) => word === words[at - 1]))
  const top = lines.findIndex(Boolean)
  const scoreOf = (line: string, place: number) =>
    Math.min(line.match(/(?<![\p{L}\d'’-])\p{Lu}/gu)?.length ?? 0, 5) +
    Math.min(wordsOf(line).filter((word) => again.has(word)).length, 4) / 2 +
    Number(place === top) +
    Number(line.includes(' ')) -
    Number(line === line.toUpperCase()) -
    2 * Number(detail.test(line) || sentencePattern.test(line)) -
    3 * Number(place > price)
  return [...lines.entries()]
    .filter(([, line]) => /\p{L}{2}/u.test(line) && line.length < 240 && !crumbs.test(line))
    .map(([place, line]) => ({ line, place, score: scoreOf(line, place) }))
    .sort((one, other) => other.score - one.score)
}

/** "Colour: Moss", "4.6 out of 5", "£9", "★★" */
const detail = /^\p{L}[\p{L} ]{0,20}:|^(?!\d+ \p{Lu})[^\p{L}'"“‘]|[£%★]/u
const crumbs = /[|>»›]|\s[·•/]\s/
