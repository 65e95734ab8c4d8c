import { everyPrice, formerPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isAmountAlone, isSumAlone } from './shop-lines'

/** A line with a price, and the line above that says what for. */
export interface Offer {
  place: number
  above: number
  amount: number
  isBare: boolean
}

/** The first prices of a page. "Customers also bought", or much else before the next one, begins another list. */
export function offersIn(lines: readonly string[]): Offer[] {
  const offers: (Offer & { isForAll: boolean })[] = []
  let above = -1
  for (const [place, line] of lines.entries()) {
    if (!isAmountAlone(line)) {
      if (/\b(?:also|similar)\b/i.test(line)) break
      if (line) above = place
      continue
    }
    const before = lines[place - 1] ?? ''
    const label = /^\p{Ll}|£/u.test(before) || before.split(' ').length > 5 ? '' : before
    const amounts = amountsIn(`${label} ${line}`)
    if (amounts.length === 0 || isSumAlone(label)) continue
    const between = lines.slice((offers.at(-1)?.place ?? place) + 1, place).filter(Boolean)
    const again = between.filter((line) => lines.includes(line, place)).length
    if (between.length > 4 && again < between.length / 4) break
    // "per bottle when you mix six"
    const next =
      lines.slice(place + 1).find((line) => /\p{L}{2}|£/u.test(line.replace(formerPrice, ''))) ?? ''
    offers.push({
      place,
      above,
      amount: /\d\s?[–-]/.test(line) ? 0 : Math.min(...amounts),
      isBare: /^(?:sale |now )?£\S+$/i.test(line),
      isForAll: !conditional.test(`${label} ${line} ${/^\p{Ll}[^£]*$/u.test(next) ? next : ''}`),
    })
  }
  const forAll = offers.filter(({ isForAll }) => isForAll)
  return forAll.length > 0 ? forAll : offers.map((offer) => ({ ...offer, amount: 0 }))
}

/** "£7 with a club card", "Subscribe & save £8" */
const conditional = /\b(?:with(?! \d)|when|(?<!non-)members?|\w*card|club|subscribe|repeat|bid|includes)\b/i

/** The prices in a text without what is over, or costs a part of it. */
export const amountsIn = (text: string) =>
  text.replace(formerPrice, ' ').match(everyPrice)?.map(parseSharedPrice).map(Number) ?? []

/** What a product costs. Where that depends on a choice, the price that the page names most is the chosen one. */
export function priceOf(
  offers: readonly Offer[],
  lines: readonly string[],
  name: { line: string; place: number },
) {
  const [first, next] = offers
  if (!first) return ''
  const isChoice = first.above !== name.place && offers.at(-1)?.above !== first.above
  // "Atlas, Hardback"
  const chosen = isChoice && offers.find(({ above }) => name.line.includes(lines[above] ?? '\n'))
  if (chosen) return String(chosen.amount || '')
  const amounts = new Set(
    offers.filter(({ above }) => isChoice || above === first.above).map(({ amount }) => amount),
  )
  // "£120", "Sale £95"
  const isReduced = next?.isBare && next.above === first.above
  if (amounts.size <= (isChoice ? 1 : 2))
    return String((isReduced ? Math.min(first.amount, next.amount) : first.amount) || '')
  const named = lines.flatMap(amountsIn)
  const countOf = (amount: number) => named.filter((one) => one === amount).length
  const [most = 0, other = 0] = [...amounts].sort((one, other) => countOf(other) - countOf(one))
  return countOf(most) > countOf(other) ? String(most || '') : ''
}
