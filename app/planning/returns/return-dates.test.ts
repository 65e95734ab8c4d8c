/*
 * Checks how returns are sorted into groups and how their remaining days are worded, with a fixed
 * moment passed in so that the results don't depend on the day of the run.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { formatDaysLeft, sortReturns } from './return-dates'

/**
 * Half an hour before midnight, local time: the days must be counted by calendar date, or a
 * deadline on the 20th would not read 'today'.
 */
const now = new Date('2026-12-20T23:30')

test.each([
  ['a week left', { return_by: '2026-12-27' }, ['attention', 'urgent'], '7d'],
  ['more than a week left', { return_by: '2026-12-28' }, ['later'], '8d'],
  ['the last day', { return_by: '2026-12-20' }, ['attention', 'urgent'], 'today'],
  ['its day behind it', { return_by: '2026-12-18' }, ['attention', 'urgent'], '2d overdue'],
  ['a day nobody can read', { return_by: 'soon' }, ['attention'], null],
  ['a refund to come', { return_by: '2027-03-01', tags: ['return_stage:returned'] }, ['attention'], null],
])('a return with %s', (_what, about, groups, left) => {
  const scarf = gift({ status: 'bought', ...about })
  // The rest keeps attention, later and urgent in the order sortReturns returns them, which the
  // expected group names follow.
  const { open, refunded, ...asking } = sortReturns([scarf], now)
  expect([open, refunded]).toEqual([[scarf], []])
  const found = Object.entries(asking).filter(([, gifts]) => gifts.length > 0)
  expect(found.map(([group]) => group)).toEqual(groups)
  expect(formatDaysLeft(scarf, now)).toBe(left)
})

// 'mugs' is given after 'scarf' but is due first. 'tape' and 'idea' land in neither list.
test('the earliest deadline comes first, and money that is back is no open return', () => {
  const returns = sortReturns(
    [
      gift({ id: 'scarf', status: 'bought', return_by: '2027-01-14' }),
      gift({ id: 'mugs', status: 'bought', return_by: '2026-12-30' }),
      gift({ id: 'lamp', status: 'bought', return_by: '2026-12-24', return_resolved: true }),
      gift({ id: 'tape', status: 'bought', return_by: '2026-12-24', is_extra_expense: true }),
      gift({ id: 'idea', return_by: '2026-12-24' }),
    ],
    now,
  )
  expect(returns.open.map(({ id }) => id)).toEqual(['mugs', 'scarf'])
  expect(returns.refunded.map(({ id }) => id)).toEqual(['lamp'])
})
