import type { FoundGift } from './found-gift'
import { type Page, priceOf } from './page-lines'

/** The product of a copied page that sells one, or the two likeliest names. Lists, baskets and orders have none. */
export function giftsOfProduct({ offers, gaps }: Page): FoundGift[] {
  const start = offers.findIndex(isForAll)
  const end = gaps.findIndex((gap, at) => at === offers.length || (at > start && isEnd(gap)))
  const prices = offers.slice(0, end).filter(isForAll)
  // Names stand at the top or above the price.
  const scoreOf = (line: Line) => line.score + Number(line === gaps[0]?.[0]) - 3 * Number(line.at > start)
  const lines = gaps.flat().sort((one, other) => scoreOf(other) - scoreOf(one))
  const [best] = lines
  if (!best || areSeveral(gaps, gaps.slice(start + 1, end), best)) return []
  const next = lines.find((line) => scoreOf(best) - scoreOf(line) < 2 && !line.name.includes(best.name))
  // Names between the prices are those of other products, unless they are far less likely.
  const rival = lines.find(({ at, isName }) => at > start && at < end && isName)
  const isAlone = lines.length > 3 && (!rival || scoreOf(best) - scoreOf(rival) > 5)
  // What is copied without a price has sentences, stars or crumbs around its name.
  const around = lines.filter(({ name }) => /[★|>»›]|[^.][.!?]$/.test(name))
  const isDescribed = !next && around.length > 1 && !lines.some(({ name }) => name.includes('£'))
  if (next?.place === best.place || !(prices.length > 0 ? isAlone : isDescribed)) return []
  const likely = next ? [best, next] : [best]
  const isDoubtful = !!next || prices.length === 0
  return likely.map(({ name, place }) => ({ name, price: priceOf(prices), line: '', place, isDoubtful }))
}

/** Whether three prices have names above that are as likely, or all between the prices have one that is nearly so. */
function areSeveral(gaps: Line[][], between: Line[][], best: Line) {
  const also = gaps.findIndex((gap) => gap.some(isAlso))
  const hasName = (gap: Line[], less: number) =>
    gap.some((line) => line.isSure && line.score > best.score - less)
  const isEach = between.length > 0 && between.every((gap) => hasName(gap, 3.5))
  return isEach || gaps.slice(0, also).filter((gap) => hasName(gap, 1)).length > 2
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
export function giftsOfPage({ offers, gaps: all }: Page): FoundGift[] {
  // Prices without a name between them are for one product.
  const isStart = (at: number) => at === 0 || !offers[at] || all[at]?.some(({ isName }) => isName)
  const starts = [...all.keys()].filter(isStart)
  const gaps = starts.map((start) => all[start] ?? [])
  const isAbove = gaps.slice(0, -1).every((gap) => gap.at(-1)?.isSure)
  // A button right above the first price belongs to a name above it.
  const top = gaps[0]?.at(-1)
  const mayBeBelow = !(top?.isLabel && top.isDetail) && gaps.slice(1).every(([line]) => line?.isSure)
  const names = gaps.map((gap) => gap.filter(gap.some(isSure) ? isSure : ({ isName }) => isName))
  // Above the first price, there may be a menu or a title, too.
  const usual = Math.max(0, ...names.slice(1, -1).map(({ length }) => length)) || 6
  names[0] = names[0]?.slice(-usual) ?? []
  names.push(names.pop()?.slice(0, usual) ?? [])
  // Below the last price there are the same buttons then, and no menu.
  const hasNameLast = gaps.at(-1)?.some(({ isLabel }) => isLabel) && bestOf(names.at(-1)) >= bestOf(names[0])
  const isBelow = mayBeBelow && (!names[0]?.length || !!hasNameLast)
  const isOpen = mayBeBelow && (isAbove || !isBelow)
  return starts.slice(0, -1).flatMap((start, at) => {
    const price = priceOf(offers.slice(start, starts[at + 1]))
    const near = names[at + Number(isBelow)] ?? []
    const best = bestOf(near)
    // Makers and sizes stand above a price, too.
    const likely = near.filter(({ score }) => score > best - (isBelow ? 1 : 2.5))
    const isDoubtful = isOpen || !price || !likely.every(isSure) || likely.length > 1
    return likely.map(({ name, place }) => ({ name, price, line: '', place, isDoubtful }))
  })
}

type Line = Page['gaps'][0][0]
const isSure = (line: Line) => line.isSure
const bestOf = (names: Line[] = []) => Math.max(0, ...names.map(({ score }) => score))
