import { expect, test } from 'vitest'
import { plainAmount } from './money-input'

test.each([
  ['£1,299.00', '1299.00'],
  [' £ 12.50 ', '12.50'],
  ['£1,299,000', '1299000'],
  ['12,5', '12,5'],
  ['-3', '-3'],
])('"%s" is pasted as %s', (pasted, amount) => expect(plainAmount(pasted)).toBe(amount))
