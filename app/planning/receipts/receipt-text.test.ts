import { expect, test } from 'vitest'
import { findReceiptDate, findReceiptTotal, parseReceiptAmount, parseReceiptText } from './receipt-text'

test('a receipt tells its shop, day, total and lines, as recognition returns them', () => {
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
  expect(parseReceiptText(text)).toEqual({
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

test.each([
  ['31/12/24', '2024-12-31'],
  ['29-02-2024', '2024-02-29'],
  ['05/13/2024', null],
  ['29.02.23', null],
  ['No 2024-02-30 or 01/03/2024', null],
  ['ref 131/12/245', null],
])('%s is the day %s', (line, day) => expect(findReceiptDate(line)).toBe(day))

test.each([
  [['Total 10.00', 'TOTAL 11.00'], 11],
  [['Grand Total 12.00', 'Total 10.00'], 12],
  [['Subtotal 9.00'], null],
  [['Sub total 9.00', 'Visa 20.00'], 20],
  [['Total -2.00'], null],
])('%j come to %s', (lines, total) => expect(findReceiptTotal(lines)).toBe(total))

test.each([
  ['1,234.56', 1234.56],
  ['12,50', 12.5],
  ['£ 7', 7],
  ['-3.00', null],
  ['£', null],
])('%s is the amount %s', (text, amount) => expect(parseReceiptAmount(text)).toBe(amount))
