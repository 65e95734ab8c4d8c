/*
 * Checks the yearly recap on one small set of gifts, in which nearly every entry stands for a
 * rule: a joint gift, an unknown recipient, an extra expense, a stashed gift. A table of cases
 * then covers which year opens first.
 */
import { expect, test } from 'vitest'
import type { Item } from '~/app/planning/records'
import { gift } from '~/tests/examples'
import { buildYearRecapText, buildYearReview, chooseReviewYear, listReviewYears } from './year-review'

const of = (occasion_year: number, about: Partial<Item> = {}) => gift({ occasion_year, ...about })
const bought = { status: 'bought', price: 10 } as const
const gifts = [
  of(2026, { ...bought, quantity: 2, room_ids: ['mum', 'dad'], retailer_name: 'Wren', wrapped: true }),
  of(2026, { ...bought, room_ids: ['gone'], retailer_name: ' Elm ', tags: ['given', 'reaction:good'] }),
  of(2026, { occasion: 'birthday', retailer_name: 'Wren', receipt_image: 'a', return_resolved: true }),
  of(2026, { ...bought, is_extra_expense: true }),
  of(2025, { is_stash: true }),
  of(2024),
]

test('a year is what was planned in it, each gift counted once', () => {
  const review = buildYearReview(gifts, [{ id: 'mum' }, { id: 'dad' }, { id: 'ben' }], 2026)
  // Spent is 2 × 10 + 10 = 30, without the extra expense. Mum and dad count as people; "gone"
  // isn't in the list and ben has no gift. Wren and Elm tie at one sorted gift each, so the
  // alphabet decides for Elm.
  expect(review).toEqual({
    year: 2026,
    giftCount: 3,
    peopleCount: 2,
    sortedCount: 2,
    givenCount: 1,
    wrappedCount: 1,
    spent: 30,
    christmasCount: 2,
    birthdayCount: 1,
    positiveReactionCount: 1,
    receiptCount: 1,
    resolvedReturnCount: 1,
    recommendedCount: 0,
    favouriteRetailer: 'Elm',
    parcels: ['wrapped', 'bought', 'to-buy'],
  })
  expect(review && buildYearRecapText(review)).toBe(
    'My 2026 gift year with Tovera · 2 people planned for · 3 gifts tracked · 2 sorted · 1 wrapped · 1 given.',
  )
  // 2025 holds only a stashed gift, so it is neither listed nor reviewed.
  expect(listReviewYears(gifts)).toEqual([2026, 2024])
  expect([buildYearReview(gifts, [], 2025), buildYearReview([], [], null)]).toEqual([null, null])
})

// Seen from June 2026, 2027 hasn't begun: it opens only when it is the sole year.
test.each([
  [[2027, 2024], undefined, 2024],
  [[2027], undefined, 2027],
  [[2027, 2024, 2020], 2020, 2020],
  [[2027, 2024], 2025, 2024],
  [[], 2025, null],
])('of the years %j, asked for %s, %s opens', (years, asked, shown) =>
  expect(chooseReviewYear(years, asked, new Date('2026-06-01'))).toBe(shown),
)
