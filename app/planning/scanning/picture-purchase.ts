/*
 * Decides from the words on a picture whether something was bought, and when. Words of an order or
 * receipt count, but one phrase from a checkout outweighs them all. The date is then the first
 * one, in the order of the pieces, that is not later than today.
 */
import { findReceiptDate, validReceiptDate } from '../receipts/receipt-text'
import type { Piece } from './picture-text'

/** When what is on the picture was bought; null where it doesn't clearly say that it was. */
export function findPurchase(pieces: readonly Piece[], today: string): { date: string | null } | null {
  const text = pieces.map(({ text }) => text).join('\n')
  if (!bought.test(text) || stillToBuy.test(text)) return null
  // What follows a word of delivery is cut, so "Ordered 3 Dec 2026, arriving 9 Dec 2026" leaves
  // only the first date.
  const days = pieces
    .map(({ text }) => text.replace(/\b(deliver|arriv|dispatch|despatch|return|expected|estimated).*/i, ''))
    .map((text) => findReceiptDate(text) ?? findWrittenDate(text))
  return { date: days.find((day) => day && day <= today) ?? null }
}

const bought =
  /\border (confirm(ed|ation)|placed|received|number|date)\b|\bordered on\b|\bthank(s| you) for (your (order|purchase)|shopping|ordering)|^your orders$|\bpurchase date\b|^(visa|mastercard)( debit| credit)?$|\bsale receipt\b/im
const stillToBuy = /\b(place (your )?order|proceed to|checkout|add to (basket|bag|cart))\b/i

const months = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec']

function findWrittenDate(text: string) {
  const [, day, month = '', year] =
    /\b(\d{1,2})(?:st|nd|rd|th)? ([a-z]{3})[a-z]*,? (20\d\d)\b/i.exec(text) ?? []
  return year ? validReceiptDate(Number(year), months.indexOf(month.toLowerCase()) + 1, Number(day)) : null
}
