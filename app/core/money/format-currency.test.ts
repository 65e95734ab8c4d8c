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

test('a price list shows pence everywhere', () => {
  expect(formatCurrency('12.5')).toBe('£12.50')
  expect(formatCurrency('a few')).toBe('£0.00')
})

test('an amount in a field has its pence in full', () => {
  expect([12.5, 12, 0.255, 0, null].map(moneyEntry)).toEqual(['12.50', '12', '0.255', '0', ''])
})
