import { GBP_PRICE_PATTERN } from '../shared-text/shared-price'
import type { ForWhom } from './for-whom'
import { detailPattern } from './gift-name'
import { have } from './purchase-in-text'
import { isAmountAlone } from './shop-lines'

/** "Scarf £20, gloves £15", "Mum: scarf, gloves" and "scarf, gloves, hat" */
export function giftsApart(line: string, whom: ForWhom) {
  // "Mum - scarf £20 Dad - watch £9"
  const apart = line.replace(behindPrice, (all, price, name) =>
    whom.isPerson(name) ? `${price}; ${name}: ` : all,
  )
  const owned = ownedGifts(apart, whom)
  if (owned.length > 1) return owned
  const { text, person, isLabelled } = whom.split(apart)
  const parts = text.split(betweenGifts)
  const priced = parts.filter(isPriced).length
  const areGifts =
    (isLabelled || priced === parts.length || (parts.length > 2 && priced === 0)) &&
    parts.every((part) => /\p{L}{3}/u.test(part) && !isAmountAlone(part) && !detailPattern.test(part))
  if (!areGifts || parts.length === 1) return [{ line, ...whom.split(line) }]
  return parts.map((part) => {
    const own = whom.split(part)
    if (own.person !== undefined) return { line: part, ...own }
    // Behind "Mum - scarf", "Petra - watch" is for somebody else.
    if (dashedLabel.test(line) && dashedLabel.test(part)) return { line: part, text: part, person: '' }
    return { line: isLabelled ? `${person}: ${part}` : part, text: part, person }
  })
}

/** "Mum - scarf and Dad - watch", "scarf for Mum, watch for Dad" */
function ownedGifts(line: string, whom: ForWhom) {
  const parts = line
    .split(/\s*(?:[,;/|+&•]|\band\b)\s+/i)
    .map((part) => ({ line: part, ...whom.split(part) }))
  return parts.every(({ person, text }) => person && /\p{L}{3}/u.test(text)) ? parts : []
}

const behindPrice = /(£\d+(?:[.,]\d+)*),?\s+(?:[^\p{L}\s]\s+)?(\p{L}+)(?:\s?[:–—-])?\s(?=[^£]*£)/gu
const dashedLabel = /^\p{Lu}\p{Ll}+\s[-–—]\s/u
/** But "scarf, got it" is one. */
const betweenGifts = new RegExp(
  String.raw`\s*[;|]\s+|(?:,|\s/|(?<=£[\d.,]{1,9})\s(?:and|[&+]))\s+(?![^(),]{0,99}\)|${have})`,
  'iu',
)

export const isPriced = (text: string) => GBP_PRICE_PATTERN.test(text)
