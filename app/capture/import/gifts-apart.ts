import { GBP_PRICE_PATTERN } from '../shared-text/shared-price'
import type { ForWhom } from './for-whom'
import { detailPattern } from './gift-name'
import { isAboutPurchase } from './purchase-words'
import { isAmountAlone } from './shop-lines'

/** "Mum - scarf / Dad - watch", "scarf £20, gloves £15", "Mum: scarf, gloves" and "scarf, gloves, hat" */
export function giftsApart(line: string, whom: ForWhom) {
  const owned = ownedGifts(line, whom)
  // "Nan - photo of Ben and Jack's dog" is one.
  const isOne = owned[0]?.isLabelled && owned.some((gift) => gift.text === gift.line)
  if (owned.length > 1 && !isOne && owned.every(({ person, text }) => person && isNamed(text))) return owned

  const { text, person, isLabelled } = whom.split(line)
  const parts = withRemarks(text.split(betweenGifts))
  const priced = parts.filter(isPriced).length
  const areGifts =
    (isLabelled || priced === parts.length || (parts.length > 2 && priced === 0)) &&
    parts.every((part) => isNamed(part) && !isAmountAlone(part) && !detailPattern.test(part))
  if (!areGifts || parts.length === 1) return [{ line, text, person }]
  return parts.map((part) => {
    const own = whom.split(part)
    if (own.person !== undefined) return { line: part, ...own }
    // Behind "Mum - scarf", "Petra - watch" is for somebody else.
    if (dashedLabel.test(line) && dashedLabel.test(part)) return { line: part, text: part, person: '' }
    return { line: isLabelled ? `${person}: ${part}` : part, text: part, person }
  })
}

/** Each with whom it is for, where the line names somebody for every one: "scarf for Mum and watch for Dad" */
const ownedGifts = (line: string, whom: ForWhom) =>
  line
    .replace(behindPrice, (all, price, name) => (whom.isPerson(name) ? `${price}; ${name}: ` : all))
    .split(/\s*(?:[,;/|+&•]|\band\b)\s+/i)
    .map((part) => ({ line: part, ...whom.split(part) }))

/** "Mum - scarf £20 Dad - watch £9" */
const behindPrice = /(£[\d.,]+)\s(?:\/\s)?(\p{L}+)(?:\s?[:–—-])?\s(?=[^£]*£)/gu
/** "Salt / pepper mill" is one, and so is "mug £8 and biscuits". */
const betweenGifts =
  /\s*[;|]\s+|,\s+(?![^(),]{0,99}\))|\s\/\s+(?=\p{Lu}\p{Ll}+\s[-–—]\s)|(?<=£[\d.,]{1,9})\s(?:and|&)\s+(?=[^,;|]*£)/u
const dashedLabel = /^\p{Lu}\p{Ll}+\s[-–—]\s/u

/** "Scarf, got it" is one. */
function withRemarks(parts: readonly string[]) {
  const gifts: string[] = []
  for (const part of parts) {
    if (gifts.length > 0 && isAboutPurchase(part)) gifts.push(`${gifts.pop()}, ${part}`)
    else gifts.push(part)
  }
  return gifts
}

const isNamed = (text: string) => /\p{L}{3}/u.test(text)
export const isPriced = (text: string) => GBP_PRICE_PATTERN.test(text)
