/*
 * Tests the patches for buying, progress and editing, together with the occasion fields of new and
 * saved gifts. These patches hold only what changes, so some tests lay one over the gift to see
 * what would be saved. The clock is fixed, because purchase dates and the next birthday depend on
 * today.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { gift, person } from '~/tests/examples'
import { buildNewGiftOccasionFields, buildSavedOccasionFields } from '../plans/occasion-fields'
import { buildMarkBoughtPatch, buildProgressFlagPatch, buildPurchaseStatePatch } from './purchase'

// Noon without a time zone is local time, so the day is 10 December wherever the tests run.
beforeEach(() => void vi.useFakeTimers({ now: new Date('2026-12-10T12:00') }))
afterEach(() => void vi.useRealTimers())

const today = '2026-12-10'

test('buying settles the plan year and starts afresh', () => {
  const idea = gift({
    gift_year: 2026,
    tags: ['given', 'mine'],
    purchased_by_other: true,
    return_resolved: true,
  })
  // The plan year 2026 fills `occasion_year` as well. Traces of an earlier round go: the `given`
  // tag, the settled return and the purchase by somebody else.
  expect(buildMarkBoughtPatch(idea, 5, { ordered: true, storage_location: 'Loft' })).toMatchObject({
    status: 'bought',
    price: 5,
    actual_price: 5,
    purchase_date: today,
    occasion: 'christmas',
    occasion_year: 2026,
    gift_year: 2026,
    purchased_by_other: false,
    ordered: true,
    ordered_date: today,
    delivered: false,
    storage_location: 'Loft',
    return_resolved: false,
    tags: ['mine'],
  })
})

test('a gift of an occasion stays in it when it is bought or edited, until another is chosen', () => {
  const wedding = {
    occasion: 'custom',
    occasion_year: 2027,
    gift_year: null,
    upcoming_occasion_id: 'wedding',
  } as const
  const present = gift(wedding)
  // Lays the patch over the gift, as a save would, so fields that the patch leaves out count too.
  const bought = { ...present, ...buildMarkBoughtPatch(present, 5) }
  expect(bought).toMatchObject({ status: 'bought', ...wedding })
  expect(buildSavedOccasionFields(bought, 2026)).toEqual(wedding)
  expect(buildSavedOccasionFields(bought, 2026, 'custom')).toEqual(wedding)
  // Only a different occasion moves it: the year becomes the 2026 passed in, not the wedding's
  // 2027, and the link to the wedding is cleared.
  expect(buildSavedOccasionFields(bought, 2026, 'christmas')).toEqual({
    occasion: 'christmas',
    occasion_year: 2026,
    gift_year: 2026,
    upcoming_occasion_id: null,
  })
})

test('a handmade gift is neither ordered nor sent back', () => {
  const handmade = gift({ gift_type: 'handmade', return_by: '2027-01-01' })
  // The options ask for an order and a return date on purpose: the type of the gift overrules
  // both.
  const made = buildMarkBoughtPatch(handmade, null, { ordered: true, return_by: '2027-01-01' })
  expect(made).toMatchObject({ ordered: false, ordered_date: null, return_by: null })
})

test('what arrived was ordered, and what was not ordered has not arrived', () => {
  const ordered = gift({ ordered: true, ordered_date: '2026-12-01' })
  // Delivery is dated today, while the order keeps its own date of 1 December.
  expect(buildProgressFlagPatch(ordered, 'delivered', true)).toEqual({
    delivered: true,
    delivered_date: today,
    ordered: true,
    ordered_date: '2026-12-01',
  })
  // Undoing the order undoes the delivery too, or the gift would have arrived without being
  // ordered.
  expect(buildProgressFlagPatch({ ...ordered, delivered: true }, 'ordered', false)).toEqual({
    ordered: false,
    ordered_date: null,
    delivered: false,
    delivered_date: null,
  })
})

test('the form keeps what it does not ask about, and forgets a purchase that was none', () => {
  const form = {
    price: 5,
    purchasedByOther: true,
    purchasedByOtherName: 'Eve',
    ordered: false,
    delivered: true,
    wrapped: false,
  }
  const refunded = gift({
    status: 'bought',
    purchase_date: '2026-11-30',
    return_resolved: true,
    tags: ['given'],
  })
  const edited = buildPurchaseStatePatch(refunded, { ...form, status: 'bought' })
  // It was bought already, so 30 November stays and isn't replaced by today. The form says
  // delivered but not ordered, and delivery wins.
  expect(edited).toMatchObject({ purchase_date: '2026-11-30', return_resolved: true, ordered: true })
  expect(edited).toMatchObject({ purchased_by_other_name: 'Eve', purchased_by_other_date: today })
  expect(edited).not.toHaveProperty('tags')
  // Back to an idea, the same form no longer counts as a purchase: Eve's part, the date and the
  // `given` tag all go.
  expect(buildPurchaseStatePatch(refunded, { ...form, status: 'inspiration' })).toMatchObject({
    purchased_by_other: false,
    purchase_date: null,
    tags: [],
  })
})

test("a new gift joins the plan that is next: the active Christmas, or the person's next birthday", () => {
  const room = person({ birthday_day: 14, birthday_month: 3 })
  // The active Christmas is taken as passed in, even though the clock says 2026.
  expect(buildNewGiftOccasionFields({ occasion: 'christmas', room, activeChristmasYear: 2025 })).toEqual({
    occasion: 'christmas',
    occasion_year: 2025,
    gift_year: 2025,
  })
  // On 10 December 2026 the birthday of 14 March is over for the year, so the next one is in 2027.
  // The active Christmas has no say in it.
  expect(buildNewGiftOccasionFields({ occasion: 'birthday', room, activeChristmasYear: 2025 })).toEqual({
    occasion: 'birthday',
    occasion_year: 2027,
    gift_year: null,
  })
})
