import { sentencePattern } from '~/app/core/text/sentence'
import { UK_RETAILERS } from '~/app/planning/shops/uk-retailers'
import { plain } from '~/app/products/names/plain-words'
import { everyPrice, GBP_PRICE_PATTERN, onlyPrice } from '../shared-text/shared-price'
import { cleanSharedTitle } from '../shared-text/shared-title'
import type { ForWhom } from './for-whom'
import type { FoundGift } from './found-gift'
import { markPattern } from './list-marks'
import { kindOfText, whatIsSaid } from './no-list'
import { isAboutOrder, isAmountAlone, isFromShop, isSum, sumPattern, untilTotal } from './shop-lines'

interface Entry extends FoundGift {
  isPriced: boolean
  isMarked: boolean
}

/**
 * The entries of a list that somebody typed, or of an order with its prices. In letters and chats all are doubtful, and
 * there are none where a text seems to be something else.
 */
export function giftsOfList(all: readonly string[], whom: ForWhom): FoundGift[] {
  const lines = all.filter(Boolean)
  if (isFromShop(lines)) {
    const entries = entriesOf(untilTotal(all), whom)
    const priced = entries.filter(({ isPriced, isDoubtful }) => isPriced && !isDoubtful)
    return priced.length > 0
      ? priced
      : entries.flatMap((entry) => (isAboutOrder(entry.line) ? [] : { ...entry, isDoubtful: true }))
  }
  const kind = kindOfText(lines, whom.isPerson)
  if (kind === 'other') return []
  const entries = entriesOf(kind === 'talk' ? all.map(whatIsSaid) : untilTotal(all), whom)
  if (kind === 'talk')
    return entries.map((entry) => ({
      ...entry,
      isDoubtful: !entry.isMarked,
      // It may be the price of something else that is mentioned.
      ...(entry.line.split(' ').length > 12 && { name: entry.line, price: '' }),
    }))
  const sum = sumIn(entries)
  const isFromMachine = lines.some((line) => codePattern.test(line))
  const isLikeOthers = likenessIn(entries)
  return entries.map((entry, place) => ({
    ...entry,
    isDoubtful:
      entry.isDoubtful || entry === sum || (isFromMachine && !entry.isPriced) || !isLikeOthers(entry, place),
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

function entriesOf(lines: readonly string[], whom: ForWhom) {
  const areShopsTold = lines.some((line) => shopPattern.test(line) && /^\P{L}*\p{L}+ \p{L}/u.test(line))
  // What stands apart from a list is its title.
  const isTitled = !lines[1] && lines.some((line, place) => place > 0 && line && lines[place + 1])
  const isMarkedList = lines.filter((line) => markPattern.test(line)).length > 1
  const entries: Entry[] = []
  let above: Entry | undefined
  let isInSum = false
  let head: number | undefined
  for (const [place, line] of lines.entries()) {
    const isMarked = markPattern.test(line)
    const unmarked = line.replace(markPattern, '').replace(countPattern, '').trim()
    if (!unmarked) continue
    if (
      !/\p{L}{2}/u.test(unmarked.replace(besideAmountPattern, '')) ||
      isAmountAlone(unmarked) ||
      remarkPattern.test(unmarked)
    ) {
      if (GBP_PRICE_PATTERN.test(unmarked) && above && !above.isPriced && !isInSum)
        Object.assign(above, { isPriced: true, price: onlyPrice(unmarked) })
      continue
    }
    isInSum = isSum(unmarked)
    const isHead = whom.isHead(place)
    if (isHead || unmarked.endsWith(':')) head = place
    if (unmarked.endsWith(':') || (isHead && whom.isPerson(unmarked))) continue
    const known = head === undefined ? '' : lines[head]
    const isAlone = lines.length === 1 || (!!known && whom.isPerson(known))
    for (const { line, text, person = known } of giftsApart(unmarked, whom, isAlone)) {
      const isPriced = GBP_PRICE_PATTERN.test(text)
      const isHeading = place === 0 && headingPattern.test(text.replace(/\([^()]*\)/, ''))
      const isAside = isInSum || chatterPattern.test(text)
      const isDoubtful =
        isHead ||
        (isTitled && place === 0) ||
        (isAside && saysMore(text)) ||
        openPattern.test(text) ||
        (isMarkedList && !isMarked && !isPriced)
      if (isHeading || (isAside && !isDoubtful)) continue
      const about = { line, place, head, person, price: onlyPrice(text), isPriced, isMarked, isDoubtful }
      const entry = { ...nameAndShop(text, areShopsTold), ...about }
      entries.push(entry)
      if (!isDoubtful) above = entry
    }
  }
  return entries
}

/** "Scarf £20, gloves £15", and where they are all for somebody or all that is said, "scarf, gloves, hat". */
function giftsApart(all: string, whom: ForWhom, isAlone: boolean) {
  return all.split(nextPriced).flatMap((line) => {
    const { text, person, isLabelled } = whom.split(line)
    const names = text.split(/,\s+(?![^(),]{0,99}\))/)
    const areNames =
      names.length > (isLabelled ? 1 : 2) &&
      (isLabelled || (isAlone && !GBP_PRICE_PATTERN.test(text))) &&
      names.every((name) => /\p{L}{3}/u.test(name) && !detailPattern.test(name) && !isAmountAlone(name))
    return areNames
      ? names.map((name) => ({ line: isLabelled ? `${person}: ${name}` : name, text: name, person }))
      : [{ line, text, person }]
  })
}

/** "Track suit" only begins like a line of an order. */
const saysMore = (text: string) =>
  /\p{L}{3}/u.test(text.replace(sumPattern, '').replace(chatterPattern, '').replace(everyPrice, ''))

/** "Air fryer – Tollgate – £80", and where the shop is known, "Air fryer, Argos" */
function nameAndShop(text: string, areShopsTold: boolean) {
  const name = nameIn(text)
  const [, before = name, shop = ''] = (areShopsTold && shopPattern.exec(text)) || []
  if (shop && !detailPattern.test(shop)) return { name: before, shop }
  const [mark = '', last = ''] = /\s*(?:,|[–—|@-])\s+([^,–—|@]+)$/.exec(name) ?? []
  return UK_RETAILERS.some((known) => plain(known.name) === plain(last))
    ? { name: name.slice(0, -mark.length), shop: last }
    : { name }
}

/** What stands between two prices, or behind one and a comma, is about them. */
function nameIn(text: string) {
  const price = GBP_PRICE_PATTERN.exec(text)
  const before = text.slice(0, price?.index ?? 0).replace(leadPattern, '')
  const after = text.slice((price?.index ?? 0) + (price?.[0].length ?? 0))
  const isToldBefore =
    /\p{L}{2}/u.test(before) &&
    (/^\)?(?:\s*,|\s[–—-]\s)/.test(after) || GBP_PRICE_PATTERN.test(after) || !onlyPrice(text))
  return isToldBefore ? before : cleanSharedTitle(text) || 'Gift idea'
}

/** "Scarf £20, gloves £15", but no "Radio £60, now £45". */
const nextPriced =
  /;\s+(?=\p{L})|(?<=£\d[\d.]{0,9})\s*[,|/•]\s+(?=(?!(?:was|now|rrp|or|from|save)\b)\p{L}{3}[^£]*£)/iu
const shopPattern = /^(\S.*?)(?:\s[–—-]|,)\s(\p{Lu}[^–—£,]{1,30}?)(?:\s[–—-]|,)\s[^£–—,]{0,12}£/u
/** "scarf, blue, size M" is one. */
const detailPattern =
  /^(?:\d|size|age|small|medium|large|red|blue|green|pink|purple|yellow|orange|black|white|grey|brown|navy|gold|silver|done|got|bought|ordered|to order)\b/i
const countPattern = /^(?:qty:?\s*)?\d{1,2}\s?[x×]\s+/i
const leadPattern =
  /(?<![\s,:(–—-])[\s,:(–—-]*(?:\b(?:was|from|now|about|around|between))?(?:(?<=\w)[\s,:–—-]*)?$/i
/** "About £25, a blue one please" */
const remarkPattern = /^(?:about|around|approx\.?|only|under|~)?\s?£[\d.,]+,\s/i
const besideAmountPattern = /^(?:each|now|only|price|cost|about|around|ea|qty|quantity)[\s:.\dx]*$/i
/** "Luke: nothing yet" */
const openPattern = /(?:^|[:–—-])\W{0,9}(?:nothing|no idea|not sure|don['’]?t know)\b/i
const headingPattern =
  /\b(?:ideas|lists?|gifts|presents|fillers|wish(?:es|list))\b(?:\s+(?:for|from|by|[-–—])\s.*)?[\W\d]*$/i
const dayPattern =
  /\b(?:mon|tues|wednes|thurs|fri|satur|sun)day\b|\b\d{1,2} (?:jan|feb|mar|apr|may|jun|jul|aug|sep|oct|nov|dec)\p{L}*\b/iu
/** "Reason: too small", "Nan: scarf" */
const labelPattern = /^[\p{L}\d ]{2,30}:\s/u
/** Numbers of orders and payments. */
const codePattern = /\b(?=(?:[A-Z-]{0,20}\d){4})[\dA-Z-]{9,}\b/
const chatterPattern =
  /^(?:thanks?|order (?:number|no|confirm\w*|placed|date|details|summary)|your order|estimated|arriv(?:es|ing)|dispatched|sold by|size|colou?r|qty|quantity|sent from|kind regards|view (?:your )?order|track|need help|questions|billing|delivering to|items? in|merry christmas|(?:fwd?|re|subject)(?=:))\b/i
