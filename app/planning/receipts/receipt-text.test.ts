/*
 * Runs the receipt parser over whole receipts and over single lines. The whole texts show how
 * shop, day, total and items are picked side by side, most of them with a fixed today so that the
 * clock has no say. The tables then pin the finders for date, total and amount, where null means
 * nothing could be made out. The last test bounds the time for a long text by plainReading, not by
 * a fixed number of milliseconds.
 */
import { expect, test } from 'vitest'
import { ownWork, plainReading } from '~/tests/own-work'
import { findReceiptDate, findReceiptTotal, parseReceiptAmount, parseReceiptText } from './receipt-text'

test('a receipt tells its shop, day, total and lines, as recognition returns them', () => {
  // RECEIPT and Telephone are barred words and 12 High Street opens with a number, so the shop is
  // the fourth line. 2024-02-30 is no day, so 1 March stands. TOTAL outscores Visa by 5 to 2. The
  // discount is no item because of its minus, nor is the bare 4.99, which has no description.
  const text = `
    RECEIPT
    Telephone enquiries
    12 High Street
      ACME   STORES
    Date 2024-02-30
    01/03/2024 14:05
    Wool  socks          £4.99
    Television        1,299.00
    Discount            -5.00
    4.99
    Sub-total         1,303.99
    VAT 20%             217.33
    TOTAL          £1,298.99
    Visa             1,298.99
    Change               0.00
    Next visit  31.12.24`
  expect(parseReceiptText(text, '2026-12-20')).toEqual({
    retailer: 'ACME STORES',
    purchaseDate: '2024-03-01',
    total: 1298.99,
    lineItems: [
      { description: 'Wool socks', amount: 4.99 },
      { description: 'Television', amount: 1299 },
    ],
  })
  expect(parseReceiptText('')).toEqual({ retailer: null, purchaseDate: null, total: null, lineItems: [] })
})

test('of a receipt photographed at an angle, only what was read as a whole counts', () => {
  // A line without two digits of pence at its end has no amount: the teapot's 60 slipped to the
  // next line, and £6.9S ends in a letter. TOTAL fails likewise, so VISA DEBIT gives the 49.27,
  // and Total VAT included counts as a part and scores 0.
  const text = `
    POTTERY SHED
    12 High Street, Bath BAl 5AB
    Tel 01225 496 e000
    18/12/2026 14:05 Till 2
    Stoneware teapot £42
    60
    2 x £8.50 £17.00
    3 for 2 saving -£4.25
    Discount 10% -£5.48
    Tea towel £6.9S
    TOTAL £49.2Z
    VISA DEBIT £49.27
    Total VAT included £8.21`
  expect(parseReceiptText(text, '2026-12-20')).toEqual({
    retailer: 'POTTERY SHED',
    purchaseDate: '2026-12-18',
    total: 49.27,
    lineItems: [{ description: '2 x £8.50', amount: 17 }],
  })
})

test('nothing was bought after today', () => {
  const text = 'Return by 31/01/2027\n18/12/2026'
  expect(parseReceiptText(text, '2026-12-20').purchaseDate).toBe('2026-12-18')
})

test('prices that were read apart from their lines are nobody’s', () => {
  // TOTAL TO PAY is followed by CARD instead of an amount, and the bare figures score 0 for want
  // of a telling word.
  const text = 'BOOKS & CO\nDec 19, 2026\nBookmark\nTOTAL TO PAY\nCARD\n0.99\n28.98\n28.98'
  expect(parseReceiptText(text, '2026-12-20')).toEqual({
    retailer: 'BOOKS & CO',
    purchaseDate: null,
    total: null,
    lineItems: [],
  })
})

// A date with the year in front is tried first and, once matched, decides: 2024-02-30 is no day,
// and the good date after it on that line isn't tried. 12/19/2026 is read day first, and there is
// no month 19.
test.each([
  ['31/12/24', '2024-12-31'],
  ['29-02-2024', '2024-02-29'],
  ['12/19/2026 03:15 PM', null],
  ['29.02.23', null],
  ['No 2024-02-30 or 01/03/2024', null],
  ['ref 131/12/245', null],
])('%s is the day %s', (line, day) => expect(findReceiptDate(line)).toBe(day))

// At equal scores the later line wins, so 11 replaces 10, but Grand Total (6) holds against the
// Total (5) below it. Balance due scores 6 as well, yet its 0.00 is passed over and 42 stays.
test.each([
  [['Total 10.00', 'TOTAL 11.00'], 11],
  [['Grand Total 12.00', 'Total 10.00'], 12],
  [['Subtotal 9.00'], null],
  [['Sub total 9.00', 'Visa 20.00'], 20],
  [['Total -2.00'], null],
  [['Total £1 2.99'], null],
  [['TOTAL 3 ITEMS £55.53', 'Total savings £4.25', 'Total VAT included £9.26'], 55.53],
  [['Total excl. VAT 46.27', 'Total VAT 9.26', 'Total incl. 20% VAT 55.53'], 55.53],
  [['Total 42.00', 'Cash 50.00', 'Change 8.00', 'Balance due 0.00'], 42],
  [['Cash 50.00'], null],
  [['TOTAL', '£49.27', 'VISA'], 49.27],
  [['Subtotal', '£49.27'], null],
  [['TOTAL', '0.99', '28.98'], null],
  [['SUMME EUR 38,40', 'Gegeben 50,00'], null],
])('%j come to %s', (lines, total) => expect(findReceiptTotal(lines)).toBe(total))

// Beside a point, commas part the thousands; without one the comma is the decimal mark. A lone £
// leaves no digits, which Number would otherwise read as 0.
test.each([
  ['1,234.56', 1234.56],
  ['12,50', 12.5],
  ['£ 7', 7],
  ['-3.00', null],
  ['£', null],
])('%s is the amount %s', (text, amount) => expect(parseReceiptAmount(text)).toBe(amount))

test('a text of very many lines is read at once', () => {
  expect(ownWork(() => parseReceiptText('a\n'.repeat(30_000)))).toBeLessThan(200 * plainReading())
})
