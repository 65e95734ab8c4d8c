/*
 * Checks which tasks `giftTasks` lists, who may finish them and what detail they carry at several
 * permission levels. The cases vary one base gift, and `told` shortens each answer to a small
 * array that is easy to compare.
 */
import { expect, test } from 'vitest'
import type { GiftResponsibility } from '../gift-tasks'
import { giftTasks } from './tasks-to-do'

const toBuy = {
  status: 'need_to_get' as const,
  wrapped: false,
  noWrappingNeeded: false,
  returnBy: null,
  returnResolved: false,
  isOnlyToReturn: false,
}
const bought = { ...toBuy, status: 'bought' as const, returnBy: '2027-01-05' }
/**
 * Only the fields that `giftTasks` reads are filled in. The cast hides the rest, so reading
 * another field there means adding it here.
 */
const [mine, theirs] = [true, false].map((isMine) => ({ isMine, returnStage: null }) as GiftResponsibility)

/**
 * Drops a missing detail but keeps a `canFinish` of false, as only null and undefined are filtered
 * out.
 */
const told = (...about: Parameters<typeof giftTasks>) =>
  giftTasks(...about).map(({ kind, canFinish, detail }) =>
    [kind, canFinish, detail].filter((it) => it != null),
  )

test('who only looks on sees no tasks, and an idea has none', () => {
  expect(told(toBuy, {}, 'view')).toEqual([])
  expect(told({ ...toBuy, status: 'inspiration' }, {}, 'full_access')).toEqual([])
})

// The last two columns say whether a `shop_together` and an `edit_gifts` reader may finish the
// shopping.
test.each([
  ['nobody', undefined, false, true],
  ['me', mine, true, true],
  ['somebody else', theirs, false, false],
])('a gift that %s buys', (_who, shopping, canShopper, canEditor) => {
  expect(told(toBuy, { shopping }, 'shop_together')).toEqual([['shopping', canShopper]])
  expect(told(toBuy, { shopping }, 'edit_gifts')).toEqual([['shopping', canEditor]])
})

test('a bought gift is wrapped, and brought back when it has to be', () => {
  expect(told(bought, { wrapping: theirs }, 'shop_together')).toEqual([
    ['wrapping', false],
    ['return_refund', false, 'Return by 5 Jan'],
  ])
  expect(told(bought, { return_refund: theirs }, 'edit_gifts')).toEqual([
    ['wrapping', true],
    ['return_refund', true, 'Return needed'],
  ])
  expect(told({ ...bought, noWrappingNeeded: true, returnResolved: true }, {}, 'edit_gifts')).toEqual([])
})
