/*
 * Holds the hand-written pound formatting to fixed texts and to what Intl.NumberFormat writes. The
 * comparison covers ordinary amounts as well as half pennies, huge numbers and infinity. Field
 * entries and unreadable input have tests of their own.
 */
import { expect, test } from 'vitest'
import { formatCurrency, formatMoney, moneyEntry } from './format-currency'

test.each([
  [30, '£30'],
  [12.5, '£12.50'],
  [1234.5, '£1,234.50'],
  [0.1 + 0.2, '£0.30'],
  [12.999, '£13'],
  [0.015, '£0.02'],
  [null, '£0'],
  [-7, '-£7'],
  [-0.001, '£0'],
])('%s pounds are written %s', (value, text) => expect(formatMoney(value)).toBe(text))

test('amounts are written as the browser would write them', () => {
  const written = (minimumFractionDigits: number) =>
    new Intl.NumberFormat('en-GB', {
      style: 'currency',
      currency: 'GBP',
      minimumFractionDigits,
      maximumFractionDigits: 2,
    })
  const [pounds, pence] = [written(0), written(2)]
  // Steps of 37p pass through every ending from .00 to .99 and reach £11,099.63.
  const amounts = Array.from({ length: 30_000 }, (_, step) => (step * 37) / 100)
  const others = [
    12.99 - 9.99,
    0.001,
    12.999,
    1.005,
    0.125,
    999.995,
    1e6,
    123_456_789.01,
    1e12,
    1e21,
    Number.POSITIVE_INFINITY,
  ]
  // Negating zero gives -0, which Intl writes with a minus sign; `|| 0` makes it plain.
  for (const amount of [...amounts, ...others].flatMap((amount) => [amount, -amount || 0])) {
    expect(formatCurrency(amount)).toBe(pence.format(amount))
    const rounded = Math.round(amount * 100) / 100 || 0
    // Rounding comes before the choice of format: 12.999 becomes 13 and loses its pence.
    expect(formatMoney(amount)).toBe((Number.isInteger(rounded) ? pounds : pence).format(rounded))
  }
})

test('a price list shows pence everywhere', () => {
  expect(formatCurrency('12.5')).toBe('£12.50')
  expect(formatCurrency('a few')).toBe('£0.00')
})

test('an amount in a field has its pence in full', () => {
  expect([12.5, 12, 0.255, 0, null].map(moneyEntry)).toEqual(['12.50', '12', '0.255', '0', ''])
})
