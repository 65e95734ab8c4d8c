/*
 * Checks the headline and detail for refunds and missing prices, alone and together.
 */
import { expect, test } from 'vitest'
import { describeTotalPaid } from './total-paid'

/**
 * Derives the net amount, so a case can't contradict itself: `paid(100, 20)` has 80 net.
 */
const paid = (spent: number, refunded = 0, missingSpentPriceCount = 0) => ({
  spent,
  refunded,
  netSpent: spent - refunded,
  missingSpentPriceCount,
})

// In the last case each side lacks one price, which gives "2 purchases".
test.each([
  [paid(80), paid(5.5), '£85.50', "Gifts and Christmas expenses you've paid for"],
  [paid(80), paid(0, 0, 1), 'From £80', '1 purchase has no recorded price'],
  [paid(100, 20), paid(0), '£100', '£20 refunded · £80 net spent'],
  [
    paid(100, 20, 1),
    paid(0, 0, 1),
    'From £100',
    '2 purchases have no recorded price · £20 refunded · £80 net spent',
  ],
])('what gifts and expenses cost: %#', (gifts, expenses, headline, detail) =>
  expect(describeTotalPaid(gifts, expenses)).toEqual({ headline, detail }),
)
