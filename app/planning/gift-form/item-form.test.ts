/*
 * Checks the gift form without rendering it: which message validateItemForm gives for certain
 * entries, and what itemFormPayload makes of them. The save helper starts from the entries of a
 * blank form or of the given gift, lays the typed changes over them and returns the payload.
 * Nothing is stored, so each test compares plain values.
 */
import { expect, test } from 'vitest'
import { gift, person } from '~/tests/examples'
import type { Item } from '../records'
import { type ItemFormContext, itemFormPayload } from './item-form-payload'
import { type ItemFormValues, itemFormValuesFromItem, newItemFormValues } from './item-form-values'
import { validateItemForm } from './validate-item-form'

const mum = person({ id: 'mum', birthday_day: 1, birthday_month: 1 })
/**
 * Tests override parts of this context, mostly the item. The active year of 2026 is what a gift
 * gets when it is planned for Christmas.
 */
const adding: ItemFormContext = { mode: 'gift', item: null, rooms: [mum], activeYear: 2026 }

/** What is saved of a new gift, or of a changed one. */
const save = (typed: Partial<ItemFormValues>, context: Partial<ItemFormContext> = {}) => {
  // The item in the merged context decides where the entries start, so passing one is enough to
  // test an edit.
  const { item } = { ...adding, ...context }
  const entries = item ? itemFormValuesFromItem(item) : newItemFormValues({})
  return itemFormPayload({ ...entries, ...typed }, { ...adding, ...context })
}

// Each row holds what differs from a blank gift named Scarf, and the message expected for it,
// where null means that nothing is wrong.
test.each<[string, Partial<ItemFormValues>, string | null]>([
  ['only a name', {}, null],
  ['no name', { name: ' ' }, 'Give this a name.'],
  ['a price with pence', { price: ' 12.5 ' }, null],
  ['a negative price', { price: '-1' }, 'Price must be zero or more.'],
  ['a price with its sign', { price: '£5' }, 'Price must be zero or more.'],
  ['a cost below zero', { price: '-1', giftType: 'handmade' }, 'Estimated cost must be zero or more.'],
  ['no quantity', { quantity: '' }, 'Quantity must be a whole number of 1 or more.'],
  ['half a gift', { quantity: '1.5' }, 'Quantity must be a whole number of 1 or more.'],
  ['a link without http', { retailerUrl: 'shop.test' }, 'Product link must start with http:// or https://'],
  ['a day long ago', { purchaseDate: '1999-12-24' }, 'Choose a valid date purchased.'],
  ['a birthday gift for nobody', { occasion: 'birthday' }, 'Choose one person for this birthday gift.'],
  ['a birthday gift for one', { occasion: 'birthday', roomIds: ['mum'] }, null],
])('a gift with %s', (_what, typed, message) => {
  // Neither an item nor rooms are passed, so the birthday rows test only how many people are
  // chosen, not whether the birthday is known.
  const entries = { ...newItemFormValues({}), name: 'Scarf', ...typed }
  expect(validateItemForm(entries, 'gift')?.message ?? null).toBe(message)
})

test('a gift of somebody stays somebody’s, or no list would show it', () => {
  const entries = { ...newItemFormValues({}), name: 'Scarf' }
  // The saved gift has a recipient while the entries have none. Without that saved gift, the same
  // entries pass, as the row with only a name shows.
  const item = gift({ room_ids: ['mum'] })
  expect(validateItemForm(entries, 'gift', item)?.message).toBe('Choose who this gift is for.')
})

test('a gift joins no birthday that nobody knows, or no list would show it', () => {
  const dad = person({ id: 'dad', name: 'Dad' })
  const entries = { ...newItemFormValues({}), name: 'Scarf', occasion: 'birthday', roomIds: ['dad'] } as const
  // The entries say birthday in both calls, and only the occasion of the saved gift differs. From
  // Christmas it would be a move to a birthday that is missing, but a gift that is a birthday gift
  // of dad already may be changed.
  const check = (occasion: Item['occasion']) =>
    validateItemForm({ ...entries, roomIds: ['dad'] }, 'gift', gift({ room_ids: ['dad'], occasion }), [dad])
  expect(check('christmas')?.message).toBe("Add Dad's birthday to their profile first.")
  expect(check('birthday')).toBeNull()
})

test('a new gift for several people is one gift, or one for each', () => {
  const people = { name: ' Scarf ', price: '12.5', roomIds: ['mum', 'dad'] }
  expect(save(people)).toMatchObject({
    values: { name: 'Scarf', price: 12.5, occasion: 'christmas', occasion_year: 2026, is_stash: false },
    roomIds: ['mum', 'dad'],
  })
  // Each id now carries a prefix that asks for a gift of its own, whereas the joint gift above
  // keeps the plain ids.
  const separate = save({ ...people, recipientMode: 'separate' })
  expect(separate.roomIds.every((id) => id.startsWith('__gift_copy_for_recipient__:'))).toBe(true)
})

test('what was paid for a bought gift is changed, and its system tags stay in front', () => {
  const item = gift({
    status: 'bought',
    price: 20,
    actual_price: 18,
    purchase_date: '2026-11-02',
    tags: ['books', 'capture_source:clipboard', 'gift:given'],
  })
  // The field shows the 18 that was paid, not the planned 20, and leaves out the two system tags.
  expect(itemFormValuesFromItem(item)).toMatchObject({ price: '18', tags: 'books' })
  // Typing 17 changes both the planned and the actual price. The system tags survive although the
  // field never showed them, and books, typed twice, is kept once.
  expect(save({ price: '17', tags: 'books, cosy, books' }, { item }).values).toMatchObject({
    price: 17,
    actual_price: 17,
    purchase_date: '2026-11-02',
    tags: ['capture_source:clipboard', 'gift:given', 'books', 'cosy'],
  })
  // The gift was bought before, so an emptied date is saved as null and not filled in again.
  expect(save({ purchaseDate: '' }, { item }).values.purchase_date).toBeNull()
})

test('a gift that is bought anew is neither given nor on its way back', () => {
  // The saved status is what matters here: since it isn't bought yet, tagsOf strips the tags of an
  // earlier round and leaves books.
  const item = gift({ status: 'need_to_get', tags: ['gift:given', 'return_stage:returned', 'books'] })
  expect(save({ status: 'bought' }, { item }).values.tags).toEqual(['books'])
})

test('a gift stays with its own occasion until another one is chosen', () => {
  const plan = { occasion: 'custom', occasion_year: 2027, upcoming_occasion_id: 'wedding' } as const
  const item = gift(plan)
  // Only the notes change, so the year stays 2027 although the active year is 2026.
  expect(save({ notes: 'In blue' }, { item }).values).toMatchObject(plan)
  expect(save({ occasion: 'christmas' }, { item }).values).toMatchObject({
    occasion: 'christmas',
    occasion_year: 2026,
    upcoming_occasion_id: null,
  })
})

test('what is made has neither VAT nor a day to take it back', () => {
  // Both saves use these same entries, so the gift type alone makes the difference.
  const typed = { status: 'bought', exVat: true, returnBy: '2027-01-10' } as const
  expect(save(typed).values).toMatchObject({ price_ex_vat: true, return_by: '2027-01-10' })
  expect(save({ ...typed, giftType: 'handmade' }).values).toMatchObject({
    price_ex_vat: false,
    return_by: null,
  })
})
