import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, GBP_PRICE_PATTERN, onlyPrice } from '../shared-text/shared-price'
import { cleanSharedTitle } from '../shared-text/shared-title'
import type { FoundGift } from './found-gift'
import { markPattern } from './list-marks'
import { isNoList } from './no-list'
import { isAmountAlone, isFromShop, isSum, sumPattern, untilTotal } from './shop-lines'

interface Entry extends FoundGift {
  isPriced: boolean
  isMarked: boolean
}

/** The entries of a list that somebody typed, or of an order with its prices. None where it seems to be something else. */
export function giftsOfList(lines: readonly string[], heads: ReadonlySet<string>): FoundGift[] {
  if (isFromShop(lines))
    return entriesOf(untilTotal(lines)).filter(({ isPriced, isDoubtful }) => isPriced && !isDoubtful)
  if (isNoList(lines)) return []
  const entries = entriesOf(untilTotal(lines).flatMap((line) => line.split(nextPriced)))
  const sum = sumIn(entries)
  const isFromMachine = lines.some((line) => codePattern.test(line))
  const isLikeOthers = likenessIn(entries)
  return entries.map((entry, place) => ({
    ...entry,
    isDoubtful:
      entry.isDoubtful ||
      entry === sum ||
      (entries.length > 1 && heads.has(entry.line)) ||
      (isFromMachine && !entry.isPriced) ||
      !isLikeOthers(entry, place),
  }))
}

/** Whatever a till calls it. Whole pounds can add up by chance. */
function sumIn(entries: readonly Entry[]) {
  let sum = 0
  return entries
    .filter(({ price }) => price)
    .find(({ price }, place) => {
      const pence = Math.round(Number(price) * 100)
      const isSum = place > 1 && sum % 100 !== 0 && sum === pence
      sum += pence
      return isSum
    })
}

/** Headings stand first, in capitals, or say more than a name does. */
function likenessIn(entries: readonly Entry[]) {
  const others = entries.length - 1
  const priced = entries.filter(({ isPriced }) => isPriced).length
  const labelled = entries.filter(({ line }) => labelPattern.test(line)).length
  const areAllLoud = entries.every(({ line }) => line === line.toUpperCase())
  return ({ line, name, isPriced, isMarked }: Entry, place: number) => {
    if (isPriced && others > 0 && sentencePattern.test(name)) return false
    if (isPriced || isMarked) return true
    if (others < 2) return others < 1 || !sentencePattern.test(line)
    const isLastWord = place === others && line.split(' ').length > 3
    const isAlone = (place === 0 || isLastWord) && priced === others
    const isOdd = labelPattern.test(line) ? labelled === 1 : place === 0 && labelled === others
    const isLoud = !areAllLoud && line === line.toUpperCase()
    return !isAlone && !isOdd && !isLoud && !sentencePattern.test(line) && !dayPattern.test(line)
  }
}

/** An empty line stands for something else, whose price may follow. */
export function entriesOf(lines: readonly string[]) {
  const isMarkedList = lines.filter((line) => markPattern.test(line)).length > 1
  const budgets = lines.filter((line, place) => isPerson(line, lines[place + 1]))
  const entries: Entry[] = []
  let isInSum = false
  for (const [place, line] of lines.entries()) {
    const isMarked = markPattern.test(line)
    const text = line.replace(markPattern, '').replace(countPattern, '').trim()
    const isPriced = GBP_PRICE_PATTERN.test(text)
    if ((text && !/\p{L}{2}/u.test(text.replace(besideAmountPattern, ''))) || isAmountAlone(text)) {
      const above = entries.findLast((entry) => !entry.isDoubtful)
      if (isPriced && above && !above.isPriced && !isInSum)
        Object.assign(above, { isPriced, price: onlyPrice(text) })
      continue
    }
    isInSum = !text || isSum(text)
    const isBesideList =
      isMarkedList && !isMarked && (!isPriced || (budgets.length > 1 && budgets.includes(line)))
    const isHeading = text.endsWith(':') || (place === 0 && !isPriced && headingPattern.test(text))
    const isAside = isInSum || chatterPattern.test(text)
    const isDoubtful = (isAside && saysMore(text)) || openPattern.test(text)
    if (isBesideList || isHeading || (isAside && !isDoubtful)) continue
    entries.push({ line: text, name: nameIn(text), isPriced, isMarked, price: onlyPrice(text), isDoubtful })
  }
  return entries
}

/** "Mum £50" above "- scarf" */
const isPerson = (line: string, next = '') =>
  !markPattern.test(line) &&
  GBP_PRICE_PATTERN.test(line) &&
  markPattern.test(next) &&
  !GBP_PRICE_PATTERN.test(next)

/** "Track suit" only begins like a line of an order. */
const saysMore = (text: string) =>
  /\p{L}{3}/u.test(text.replace(sumPattern, '').replace(chatterPattern, '').replace(everyPrice, ''))

/** What stands between two prices, or behind one and a comma, is about them. */
function nameIn(text: string) {
  const price = GBP_PRICE_PATTERN.exec(text)
  const before = text.slice(0, price?.index ?? 0).replace(leadPattern, '')
  const after = text.slice((price?.index ?? 0) + (price?.[0].length ?? 0))
  const isToldBefore =
    /\p{L}{2}/u.test(before) && (/^\s*,/.test(after) || GBP_PRICE_PATTERN.test(after) || !onlyPrice(text))
  return isToldBefore ? before : cleanSharedTitle(text) || 'Gift idea'
}

/** "Scarf £20, gloves £15", but no "Radio £60, now £45". */
const nextPriced =
  /;\s+(?=\p{L})|(?<=£\d[\d.]{0,9})\s*[,|/•]\s+(?=(?!(?:was|now|rrp|or|from|save)\b)\p{L}{3}[^£]*£)/iu
const countPattern = /^(?:qty:?\s*)?\d{1,2}\s?[x×]\s+/i
const leadPattern =
  /(?<![\s,:(–—-])[\s,:(–—-]*(?:\b(?:was|from|now|about|around|between))?(?:(?<=\w)[\s,:–—-]*)?$/i
const besideAmountPattern = /^(?:each|now|only|price|cost|about|around|ea|qty|quantity)[\s:.\dx]*$/i
/** "Luke: nothing yet" */
const openPattern = /(?:^|[:–—-])\W{0,9}(?:nothing|no idea|not sure|don['’]?t know)\b/i
const headingPattern =
  /\b(?:ideas|lists?|gifts|presents|fillers|wish(?:es|list))\b(?:\s+(?:for|from|by)\b.*)?[\W\d]*$/i
const dayPattern =
  /\b(?:mon|tues|wednes|thurs|fri|satur|sun)day\b|\b\d{1,2} (?:jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)\p{L}*\b/iu
/** "Reason: too small", "Nan: scarf" */
const labelPattern = /^[\p{L}\d ]{2,30}:\s/u
/** Numbers of orders and payments. */
const codePattern = /\b(?=(?:[A-Z-]{0,20}\d){4})[\dA-Z-]{9,}\b/
const chatterPattern =
  /^(?:thanks?|order (?:number|no|confirm\w*|placed|date|details|summary)|your order|estimated|arriv(?:es|ing)|dispatched|sold by|size|colou?r|qty|quantity|sent from|kind regards|view (?:your )?order|track|need help|questions|billing|delivering to|items? in|merry christmas|(?:fwd?|re|subject)(?=:))\b/i
