import { collapseWhitespace } from '~/app/core/text/collapse-whitespace'
import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, formerPrice, parseSharedPrice } from '../shared-text/shared-price'
import { isAmountAlone, isSumAlone, shopPattern, sumPattern } from './shop-lines'
import { countPattern } from './typed-list'

export type Page = ReturnType<typeof linesOfPage>

/** The prices on lines of their own, and the other lines above each and behind the last. */
export function linesOfPage(text: string) {
  const offers: { about: string; above: string; price: string }[] = []
  const gaps: { name: string; place: number }[][] = [[]]
  let above = ''
  for (const [place, row] of text.split('\n').entries()) {
    for (const cell of row.split('\t')) {
      const name = collapseWhitespace(cell, cell.length).replace(countPattern, '')
      const [offer, gap = []] = [offers.at(-1), gaps.at(-1)]
      if (/^sold out|unavailable$/i.test(name) || (isAmountAlone(name) && !isSumAlone(above))) {
        const label = /^\p{Ll}|£/u.test(above) || above.split(' ').length > 5 ? '' : above
        const about = `${label} ${name}`
        offers.push({ about, above, price: lowest(about) })
        gaps.push([])
      } else if (name && !isAmountAlone(name)) {
        // "per bottle when you mix six"
        if (offer && gap.length === 0 && /^\p{Ll}/u.test(name)) offer.about += ` ${name}`
        gap.push({ name, place })
        // Many prices may stand below one long line.
        if (/\p{L}/u.test(name)) above = name.slice(0, 99)
      }
    }
  }
  const labels = again(gaps.flatMap((gap) => [...new Set(gap.map(({ name }) => textOf(name)))]))
  const words = again(gaps.flat().flatMap(({ name }) => wordsOf(name)))
  // Names have a space and big letters, and their words come back in descriptions and reviews.
  const rate = (name: string) => {
    const known = wordsOf(name).filter((word) => words.has(word)).length
    const isOdd = [detail, shopPattern, sumPattern, sentencePattern].some((pattern) => pattern.test(name))
    const score =
      Math.min(name.match(/(?<![\p{L}\d'’-])\p{Lu}/gu)?.length ?? 0, 5) +
      Math.min(known, 4) / 2 +
      Number(name.includes(' ')) -
      2 * Number(name === name.toUpperCase()) -
      2 * Number(isOdd) -
      9 * Number(crumbs.test(name))
    // "Remove", "Code 118-204" and the maker stand beside several prices.
    const isLabel = labels.has(textOf(name))
    const isName = !isLabel && score >= 0
    const isSure = isName && (!isOdd || score > 2)
    const isDetail = isLabel ? /\d/.test(name) || shopPattern.test(name) : !isSure
    return { score, isLabel, isName, isSure, isDetail }
  }
  return { offers, gaps: gaps.map((gap, at) => gap.map((line) => ({ ...line, at, ...rate(line.name) }))) }
}

const again = (texts: string[]) => new Set(texts.toSorted().filter((text, at, all) => text === all[at - 1]))
const textOf = (line: string) => line.replace(/\d+/g, '')
const wordsOf = (line: string) => [...new Set(line.toLowerCase().match(/\p{L}{3,}/gu))]

/** Higher prices are over, or for several: "£55 £27.50", "£26.00 2 £52.00". But "£8 – £18" is open. */
function lowest(text: string) {
  const prices = text.replace(formerPrice, ' ').match(everyPrice)?.map(parseSharedPrice).map(Number) ?? []
  return prices.length > 0 && !/£[\d.]+\s?[–-]/.test(text) ? String(Math.min(...prices)) : ''
}

/** What a product costs, and with a choice, the price that comes again. */
export function priceOf(offers: Page['offers']) {
  const prices = offers.map(({ price }) => price).filter(Boolean)
  const [price = '', next = price, other] = new Set(prices)
  const repeated = again(prices)
  if (other || (next !== price && offers.at(-1)?.above !== offers[0]?.above))
    return prices.find((price) => repeated.has(price)) ?? ''
  // "£120", "Sale £95", but not "£1.60 per 100g"
  return Number(next) < Number(price) && Number(next) > Number(price) / 2 ? next : price
}

/** "Colour: Moss", "4.6 out of 5", "£9", "★★" */
const detail = /^\p{L}[\p{L} ]{0,20}:|^(?!\d+\p{L}* \p{Lu})[^\p{L}'"“‘]|[£%★]/u
const crumbs = /[|>»›]|\s[·•/]\s/
