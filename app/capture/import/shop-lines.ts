import { everyPrice, GBP_PRICE_PATTERN, unitPrice } from '../shared-text/shared-price'

/** Whether a line holds no more than a price, so that another one says what for. */
export const isAmountAlone = (line: string) =>
  GBP_PRICE_PATTERN.test(line) &&
  // "+ £2.80 P&P"
  !/^\+|\p{L}{2}/u.test(line.replace(unitPrice, ' ').replace(everyPrice, ' ').replace(besideAmount, ' '))

const besideAmount =
  /\b(?:(?:ex|inc)\w*(?: vat)?|was|now|sale|rrp|qty|quantity|only|each|(?:\w+ )?price|cost|from|about|around|approx|ish|to)\b|^(?:size|colou?r)\b[^|·]*[|·]/gi

/** Whether a line is about what an order costs besides its products. */
export const isSum = (line = '') => sumPattern.test(line)

/** "Gift wrap" and "Delivery (standard)", but no "Gift wrap set" and no "Delivery van". */
export const isSumAlone = (line = '') =>
  isSum(line) && !/\p{L}/u.test(line.replace(sumPattern, '').replace(/\([^()]*\)/, ''))

const sumPattern =
  /^(?:(?:\w+ )?(?:sub-?\s?)?total|(?:\w+ ){0,2}(?:delivery|postage|shipping|fee)|p&p|vat|discount|you saved?|promo\w*|voucher code|gift wrap(?:ping)?|paid|to pay|card sale|payment|refund|budget|spent)\b/i

/** What stands above the total of an order: below it, nothing is a product any more. Some tell it for each, too. */
export function untilTotal(lines: readonly string[]) {
  const end = lines.findLastIndex((line) => /total/i.test(line) && isSumAlone(line))
  return end > 0 ? lines.slice(0, end) : lines
}

/** Whether a text was copied from a shop: nobody types its buttons, begins with a price or ends all parts with one. */
export const isFromShop = (lines: readonly string[]) =>
  lines.some(isWrittenByShop) ||
  isAmountAlone(lines.find(Boolean) ?? '') ||
  lines.filter((line, place) => isAmountAlone(line) && !lines[place + 1]).length > 1

/** Whether a line is a button, or one of those that shops write around what somebody ordered. */
export const isWrittenByShop = (line: string) => buttonPattern.test(line) || orderPattern.test(line)

const buttonPattern =
  /^(?:add .*\bto\b.*|(?:buy|shop) (?:it )?now|remove|(?:in|out of) stock|sponsored|load more|sort by.*|unsubscribe.*)$/i
const orderPattern =
  /\b(?:order (?:#?\d{3,}|number|confirm\w*|no|summary|total|details)|your (?:order|reservation)|sub-?total|dispatched|thank(?:s| you) for (?:your order|shopping))\b/i
