/*
 * Checks which page addresses name a plan and how permission levels rank.
 */
import { expect, test } from 'vitest'
import { parsePlanAddress, planPermissionRank } from './plan-address'

/**
 * Mixed case, as the pattern ignores it. A `0` added makes 37 characters, and `g` for `A` is no
 * hex digit, so both are refused.
 */
const id = 'ABCDEF01-2345-4678-9abc-def012345678'

test.each([
  ['christmas', 'current', { planKind: 'christmas', scopeId: null }],
  ['birthdays', 'current', { planKind: 'birthdays', scopeId: null }],
  ['occasion', id, { planKind: 'occasion', scopeId: id }],
  ['christmas', '2026', null],
  ['occasion', 'current', null],
  ['occasion', `${id}0`, null],
  ['occasion', id.replace('A', 'g'), null],
  ['wishlist', 'current', null],
])('/%s/%s names %o', (kind, scope, plan) => expect(parsePlanAddress(kind, scope)).toEqual(plan))

test('levels have an order, and nothing else is one', () => {
  const levels = ['view', 'shop_together', 'edit_gifts', 'full_access', 'owner', null]
  expect(levels.map(planPermissionRank)).toEqual([1, 2, 3, 4, 0, 0])
})
