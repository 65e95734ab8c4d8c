/*
 * Tries each pair both ways round, as the answer must not depend on which word was typed. Two
 * slips, as in teddie for teddy, are too many.
 */
import { expect, test } from 'vitest'
import { isWithinOneEdit } from './is-within-one-edit'

test.each([
  ['scarff', 'scarf', true],
  ['carf', 'scarf', true],
  ['scurf', 'scarf', true],
  ['lmap', 'lamp', true],
  ['lamp', 'lamp', true],
  ['teddie', 'teddy', false],
  ['palm', 'lamp', false],
  ['lampen', 'lamp', false],
  ['abcd', 'badc', false],
])('%s for %s is one slip: %s', (typed, meant, expected) => {
  expect(isWithinOneEdit(typed, meant)).toBe(expected)
  expect(isWithinOneEdit(meant, typed)).toBe(expected)
})
