/*
 * Checks the wording, ages, gift counts and money lines of a person's birthday page by example.
 */
import { expect, test } from 'vitest'
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import { gift } from '~/tests/examples'
import { ageTurning } from '../age'
import { birthdayFigures } from './birthday-figures'
import { birthdayAgeBand, formatBirthdayCountdown } from './birthday-words'
import { describePlanMoney } from './plan-money'

test('the countdown speaks of weeks where days would be many', () => {
  // Weeks run from 14 to 69 days and are rounded down, so 69 days are 9 weeks; 70 goes back to
  // days.
  expect([0, 1, 13, 14, 69, 70].map(formatBirthdayCountdown)).toEqual([
    'Today 🎉',
    'Tomorrow',
    '13 days away',
    '2 weeks away',
    '9 weeks away',
    '70 days away',
  ])
})

test('an age is known only from a year of birth that can be right', () => {
  // A year after the birthday in question gives no age, while the same year gives 0.
  expect([1899, 2028, null, 2027, 2014].map((born) => ageTurning(born, 2027))).toEqual([
    null,
    null,
    null,
    0,
    13,
  ])
  expect([12, 13, 21, 22, null].map(birthdayAgeBand)).toEqual(['child', 'young', 'young', 'adult', 'adult'])
})

test('what somebody else bought is bought, and not for us to wrap', () => {
  const gifts = [
    gift({ status: 'need_to_get', purchased_by_other: true }),
    gift({ status: 'need_to_get' }),
    gift({ status: 'bought', wrapped: true }),
    gift({ status: 'bought', tags: ['wrapping:not_required'] }),
    gift(),
  ]
  // Bought are the first, third and fourth gift. Only the third is left to wrap, as the first is
  // somebody else's and the fourth needs no wrapping.
  expect(birthdayFigures(gifts, 0, 'person')).toMatchObject({
    toBuy: 1,
    bought: 3,
    wrappingEligible: 1,
    wrapped: 1,
  })
})

// 30 spent and 25 planned is 5 over 50. A missing price can only make things worse, so 20 left
// becomes "up to" and 10 over "at least". Without a budget no verdict is given.
test.each([
  [50, 25, '£30 spent · £5 over budget after planned gifts'],
  [50, null, '£30 spent · Up to £20 left after planned gifts'],
  [20, null, '£30 spent · At least £10 over budget after planned gifts'],
  [0, 25, '£30 spent'],
])('of a budget of £%s, with a gift to buy for %s: %s', (budget, price, standing) => {
  const gifts = [gift({ status: 'bought', price: 30 }), gift({ status: 'need_to_get', price })]
  expect(describePlanMoney(summariseRecipientBudget(gifts, budget))).toMatchObject({
    standing,
    missing: price === null && '1 price is missing; known amounts only.',
  })
})
