import type { FoundGift } from './found-gift'
import { type Page, priceOf } from './page-lines'

/** The product of a copied page that sells one, or the two likeliest names. Lists, baskets and orders have none. */
export function giftsOfProduct({ offers, gaps }: Page): FoundGift[] {
  const start = offers.findIndex(isForAll)
  const end = gaps.findIndex((gap, at) => at === offers.length || (at > start && isEnd(gap)))
  const prices = offers.slice(0, end).filter(isForAll)
  // Names stand at the top or above the price.
  const scoreOf = (line: Line) => line.score + Number(line === gaps[0]?.[0]) - 3 * Number(line.at > start)
  const names = gaps.flat().sort((one, other) => scoreOf(other) - scoreOf(one))
  const [best] = names
  if (!best || areSeveral(gaps, best)) return []
  const next = names.find((line) => scoreOf(best) - scoreOf(line) < 2 && !line.name.includes(best.name))
  const rival = names.find(({ at, isName }) => at > start && at < end && isName)
  const isAlone = rival ? scoreOf(best) - scoreOf(rival) > 5 : names.length > 3
  // What is copied without a price has sentences, stars or crumbs around its name.
  const around = names.filter(({ name }) => /[★|>»›]|[^.][.!?]$/.test(name))
  const isDescribed = !next && around.length > 1 && !names.some(({ name }) => name.includes('£'))
  if (next?.place === best.place || !(prices.length > 0 ? isAlone : isDescribed)) return []
  const likely = next ? [best, next] : [best]
  const isDoubtful = !!next || prices.length === 0
  return likely.map(({ name, place }) => ({ name, price: priceOf(prices), line: '', place, isDoubtful }))
}

/** Whether three prices have names above that are as good. */
function areSeveral(gaps: Line[][], best: Line) {
  const also = gaps.findIndex((gap) => gap.some(isAlso))
  const named = gaps
    .slice(0, also)
    .filter((gap) => gap.some((line) => line.isSure && line.score > best.score - 1))
  return named.length > 2
}

/** "Customers also bought" */
const isAlso = ({ name }: Line) => /\balso\b/i.test(name)

/** Where much else stands before the next price, the page goes on to other products. */
const isEnd = (gap: Line[]) =>
  gap.some(isAlso) || (gap.length > 4 && gap.filter(({ isLabel }) => isLabel).length < gap.length / 4)

/** Not "£7 with a club card", "Subscribe & save £8" */
const isForAll = ({ about, price }: Page['offers'][0]) =>
  price &&
  !/\b(?:with(?! \d)|when|(?<!non-)members?|\w*card|club|subscribe|repeat|bid|includes)\b/i.test(about)

/** The products of a copied page, basket or mail. Where it is open which name belongs to a price, all are in doubt. */
export function giftsOfPage(page: Page): FoundGift[] {
  const products: Page['offers'][] = []
  const gaps: Line[][] = []
  for (const [at, gap] of page.gaps.entries()) {
    const offer = page.offers[at]
    if (at === 0 || !offer || gap.some(({ isName }) => isName)) {
      gaps.push(gap)
      products.push([])
    }
    if (offer) products.at(-1)?.push(offer)
  }
  const isAbove = gaps.slice(0, -1).every((gap) => gap.at(-1)?.isSure)
  const mayBeBelow = !gaps[0]?.at(-1)?.isBeside && gaps.slice(1).every(([line]) => line?.isSure)
  const names = gaps.map((gap) => gap.filter(gap.some(isSure) ? isSure : ({ isName }) => isName))
  // Above the first price, there may be a menu or a title, too.
  const usual = Math.max(0, ...names.slice(1, -1).map(({ length }) => length)) || 6
  names[0] = names[0]?.slice(-usual) ?? []
  names.push(names.pop()?.slice(0, usual) ?? [])
  const isBelow = mayBeBelow && bestOf(names.at(-1)) >= bestOf(names[0])
  const isOpen = mayBeBelow && (isAbove || !isBelow)
  return products.slice(0, -1).flatMap((offers, at) => {
    const price = priceOf(offers)
    const near = names[at + Number(isBelow)] ?? []
    const best = bestOf(near)
    const likely = near.filter(({ score }) => score > best - (isBelow ? 1 : 2.5))
    const isDoubtful = isOpen || !price || !likely.every(isSure) || likely.length > 1
    return likely.map(({ name, place }) => ({ name, price, line: '', place, isDoubtful }))
  })
}

type Line = Page['gaps'][0][0]
const isSure = (line: Line) => line.isSure
const bestOf = (names: Line[] = []) => Math.max(0, ...names.map(({ score }) => score))
