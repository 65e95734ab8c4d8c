/*
 * Checks how pasted amounts become plain numbers, and typed ones are finished.
 */
import { expect, test } from 'vitest'
import { finishedAmount, plainAmount } from './money-input'

// A comma goes only before exactly three digits, so `12,5` keeps its own.
test.each([
  ['£1,299.00', '1299.00'],
  [' £ 12.50 ', '12.50'],
  ['£1,299,000', '1299000'],
  ['12,5', '12,5'],
  ['-3', '-3'],
])('"%s" is pasted as %s', (pasted, amount) => expect(plainAmount(pasted)).toBe(amount))

test.each([
  ['24,99', '24.99'],
  ['0,5', '0.5'],
  ['1,2,3', '1,2,3'],
  ['24.99', '24.99'],
])('"%s" is read as %s once it is typed', (typed, amount) => expect(finishedAmount(typed)).toBe(amount))
