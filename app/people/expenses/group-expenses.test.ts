/*
 * Checks the order, labels and sizes of the groups.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { groupExpenses } from './group-expenses'

test('the type of the newest expense comes first, and types we do not know are "Other"', () => {
  // The null and "tinsel" are separate types that share a label, so "Other" comes twice with one
  // expense each.
  const types = ['cards', 'postage', 'cards', null, 'tinsel']
  const groups = groupExpenses(types.map((expense_type) => gift({ expense_type })))
  expect(groups.map(({ label, items }) => [label, items.length])).toEqual([
    ['Cards', 2],
    ['Postage', 1],
    ['Other', 1],
    ['Other', 1],
  ])
})
