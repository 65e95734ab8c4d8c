import { everyPrice } from '../shared-text/shared-price'

/** Whether a line holds no more than a price, so that another one says what for. "+ £2.80 P&P" and "£0.00" don't. */
export const isAmountAlone = (line: string) =>
  /^(?:-\d+% |)(?:GBP|[^-+−£]*£).*[1-9]/i.test(line) &&
  !sumPattern.test(line) &&
  !/\p{L}{2}/u.test(line.replace(everyPrice, ' ').replace(besideAmount, ' '))

/** "£8.00 Members £7.20", "£13.99 per bottle", "Sale £9 (was £12)", but no "£10 book token" */
const besideAmount =
  /(?:^| ) (?:a|includes|per|when|with)\s.*|\([^()]*\)|\b(?:was|now|off|sale|rrp|qty|only|each|(?:\w+ )?price|from|about|ish|max|gbp|members|(?:incl?\.?|ex) vat)\b/gi

/** "Gift wrap" and "Delivery (standard)", but no "Gift wrap set" and no "Delivery van". */
export const isSumAlone = (line: string) =>
  sumPattern.test(line) && !/\p{L}/u.test(line.replace(sumPattern, '').replace(/\([^()]*\)/, ''))

/** What an order costs besides its products. */
export const sumPattern =
  /^(?:(?:\w+ )?(?:(?:sub-?\s?)?total(?: to pay| paid)?|budget)|(?:\w+ ){0,2}(?:delivery|postage|shipping|fee|charge)|p&p|vat|discount|gift wrap(?:ping)?|paid|to pay)\b/i

/** Whether a text has a shop's buttons, lines with no more than a number, or pence in a long menu. */
export function isFromShop(lines: readonly string[], isPerson: (line: string) => boolean) {
  const filled = lines.filter(Boolean)
  const shareOf = (isSo: (line: string) => boolean) => filled.filter(isSo).length / filled.length
  // Typed lists name people or begin small.
  const isTyped =
    lines.includes(' ') || shareOf(isPerson) > 1 / 8 || shareOf((line) => /^\p{Ll}/u.test(line)) > 1 / 3
  // "(57)", "24,90 €", "Quantità: 1"
  const pagePattern = /^(?:\p{L}+:)?[^\p{L}\d]*\d[^\p{L}]*$/u
  const isOfPage = (line: string) =>
    pagePattern.test(line) || isAmountAlone(line) || (filled.length > 8 && /£\d+\.\d\d/.test(line))
  return (!isTyped && filled.some(isOfPage)) || lines.some((line) => shopPattern.test(line))
}

/** Buttons, and what shops write around what somebody ordered. */
export const shopPattern =
  /^(?:add .*\bto\b.*|buy (?:it )?now|remove|(?:in|out of|low) stock|sold out|(?:currently )?unavailable)$|\b(?:(?:order|invoice) (?:#?\d{3,}|number|confirm\w*)|your (?:order|reservation))\b/i
