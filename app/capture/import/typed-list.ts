import { sentencePattern } from '~/app/core/text/sentence'
import { everyPrice, GBP_PRICE_PATTERN, onlyPrice } from '../shared-text/shared-price'
import { type ForWhom, markPattern } from './for-whom'
import type { FoundGift } from './found-gift'
import { detailPattern, nameAndShop } from './gift-name'
import { isAmountAlone, isFromShop, isSum, sumPattern } from './shop-lines'
import { isTalk, whatIsSaid } from './talk'

/** Every line that may be a gift. Headings, remarks and what else may be none are doubtful. */
export function giftsOfList(lines: readonly string[], whom: ForWhom): FoundGift[] {
  const filled = lines.filter(Boolean)
  const isOrder = isFromShop(filled)
  const isMentioned = !isOrder && isTalk(filled)
  const isMarkedList = filled.filter((line) => markPattern.test(line)).length > 1
  const isLoudList = filled.every((line) => isLoud(line) && !GBP_PRICE_PATTERN.test(line))
  // What stands apart from a list is its title.
  const isTitled = !lines[1] && lines.some((line, place) => place > 0 && line && lines[place + 1])
  const gifts: FoundGift[] = []
  let above: FoundGift | undefined
  let head: number | undefined
  for (const [place, line] of lines.entries()) {
    const isMarked = markPattern.test(line)
    const text = (isMentioned ? whatIsSaid(line) : line).replace(markPattern, '').replace(countPattern, '')
    if (isAmountAlone(text) || remarkPattern.test(text)) {
      if (above && !above.price) above.price = onlyPrice(text)
      continue
    }
    const isHead = whom.isHead(place)
    if (isHead || text.endsWith(':')) head = place
    const isHeading =
      text.endsWith(':') || (isHead && whom.isPerson(text)) || (place === 0 && headingPattern.test(text))
    if (isHeading || !/\p{L}{2}/u.test(text)) continue
    const group = lines[head ?? -1] ?? ''
    const isForOne = filled.length === 1 || (!!group && whom.isPerson(group))
    for (const { person = group, ...part } of giftsApart(text, whom, isForOne)) {
      const isAside = isSum(part.text) || asidePattern.test(part.text)
      if (isSum(part.text)) above = undefined
      if (isAside && !saysMore(part.text)) continue
      // One of several things that are mentioned.
      const isTale = isMentioned && part.text.split(' ').length > 12
      const isSentence = sentencePattern.test(part.text)
      const isLikely = isMarked || (GBP_PRICE_PATTERN.test(part.text) && !isSentence)
      const isOdd = isOrder || isMarkedList || isSentence || (!isLoudList && isLoud(part.text))
      const isDoubtful =
        isAside || isHead || (isTitled && place === 0) || (isMentioned && !isMarked) || (isOdd && !isLikely)
      const gift = {
        ...(isTale ? { name: part.text } : nameAndShop(part.text)),
        price: isTale ? '' : onlyPrice(part.text),
        line: part.line,
        place,
        head,
        person,
        isDoubtful,
      }
      gifts.push(gift)
      if (!isDoubtful) above = gift
    }
  }
  const ordered = isOrder ? gifts.filter(({ isDoubtful }) => !isDoubtful) : []
  return ordered.length > 0 ? ordered : gifts
}

/** "Scarf £20, gloves £15", and where all are for one person or nothing else is said, "scarf, gloves, hat". */
function giftsApart(all: string, whom: ForWhom, isForOne: boolean) {
  return all.split(nextPriced).flatMap((line) => {
    const { text, person, isLabelled } = whom.split(line)
    const names = text.split(/,\s+(?![^(),]{0,99}\))/)
    const areNames =
      names.length > (isLabelled ? 1 : 2) &&
      (isLabelled || (isForOne && !GBP_PRICE_PATTERN.test(text))) &&
      names.every((name) => /\p{L}{3}/u.test(name) && !detailPattern.test(name))
    return areNames
      ? names.map((name) => ({ line: isLabelled ? `${person}: ${name}` : name, text: name, person }))
      : [{ line, text, person }]
  })
}

/** "Track suit" only begins like a line of an order. */
const saysMore = (text: string) =>
  /\p{L}{3}/u.test(text.replace(sumPattern, '').replace(asidePattern, '').replace(everyPrice, ''))

const isLoud = (line: string) => line === line.toUpperCase()

/** "Scarf £20, gloves £15", but no "Radio £60, now £45". */
const nextPriced =
  /;\s+(?=\p{L})|(?<=£\d[\d.]{0,9})\s*[,|/•]\s+(?=(?!(?:was|now|rrp|or|from|save)\b)\p{L}{3}[^£]*£)/iu
const countPattern = /^(?:qty:?\s*)?\d{1,2}\s?[x×]\s+/i
/** "About £25, a blue one please" */
const remarkPattern = /^(?:about|around|approx\.?|only|under|~)?\s?£[\d.,]+,\s/i
const headingPattern =
  /\b(?:ideas|lists?|gifts|presents|fillers|wish(?:es|list))\b(?:\s+(?:(?:for|from|by|[-–—])\s.*|\([^()]*\)))?[\W\d]*$/i
/** Lines of mails, and "nothing yet". */
const asidePattern =
  /^(?:thanks?|your order|estimated|arriv(?:es|ing)|dispatched|sold by|size|colou?r|qty|quantity|sent from|kind regards|view (?:your )?order|track|need help|questions|delivering to|items? in|merry christmas|nothing|no idea|not sure|don['’]?t know|\?)\b/i
