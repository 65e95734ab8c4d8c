import { everyPrice, GBP_PRICE_PATTERN, unitPrice } from '../shared-text/shared-price'

/** Whether a line holds no more than a price, so that another one says what for. "+ £2.80 P&P" is none. */
export const isAmountAlone = (line: string) =>
  GBP_PRICE_PATTERN.test(line) &&
  (priceFirst.test(line) ||
    !/^\+|\p{L}{2}/u.test(line.replace(unitPrice, ' ').replace(everyPrice, ' ').replace(besideAmount, ' ')))

/** "£8.00 Members £7.20", "£13.99 per bottle", but no "£10 book token" */
const priceFirst = /^£\d+\.\d\d [^£]{0,26}(?:£\d+\.\d\d)?$/
const besideAmount =
  /\b(?:was|now|sale|rrp|qty|only|each|(?:\w+ )?price|cost|from|about|around|approx|ish|to)\b/gi

/** Whether a line is about what an order costs besides its products. */
export const isSum = (line = '') => sumPattern.test(line)

/** "Gift wrap" and "Delivery (standard)", but no "Gift wrap set" and no "Delivery van". */
export const isSumAlone = (line = '') =>
  isSum(line) && !/\p{L}/u.test(line.replace(sumPattern, '').replace(/\([^()]*\)/, ''))

const sumPattern =
  /^(?:(?:\w+ )?(?:(?:sub-?\s?)?total|budget)|(?:\w+ ){0,2}(?:delivery|postage|shipping|fee)|p&p|vat|discount|promo\w*|gift wrap(?:ping)?|paid|to pay|payment|refund|spent)\b/i

/**
 * Whether a text was copied from a shop: it has buttons, or lines with no more than a price or a number. Lists that people
 * type name somebody, hold links or begin their lines with small letters.
 */
export function isFromShop(lines: readonly string[], isPerson: (line: string) => boolean) {
  const filled = lines.filter(Boolean)
  const shareOf = (isSo: (line: string) => boolean) => filled.filter(isSo).length / filled.length
  const isTyped =
    lines.includes(' ') || shareOf(isPerson) > 1 / 8 || shareOf((line) => /^\p{Ll}/u.test(line)) > 1 / 3
  const isPage = filled.some((line) => isAmountAlone(line) || numberPattern.test(line))
  return lines.some((line) => shopPattern.test(line)) || (isPage && !isTyped)
}

/** "(57)", "24,90 €", "Quantità: 1" */
const numberPattern = /^(?:\p{L}+:)?[^\p{L}£]*\d[^\p{L}£]*$/u

/** Buttons, and what shops write around what somebody ordered. */
export const shopPattern =
  /^(?:add .*\bto\b.*|buy (?:it )?now|remove|(?:in|out of) stock)$|\b(?:(?:order|invoice) (?:#?\d{3,}|number|confirm\w*|summary)|your (?:order|reservation)|dispatched)\b/i
