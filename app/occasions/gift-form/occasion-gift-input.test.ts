/*
 * Pins down which problem of a gift's entries is reported first, and how entries turn into the
 * values that are saved. Each case starts from one valid set of entries and changes just what it
 * is about.
 */
import { expect, test } from 'vitest'
import { type ItemFormValues, newItemFormValues } from '~/app/planning/gift-form/item-form-values'
import { checkOccasionGift, occasionGiftInput } from './occasion-gift-input'

/**
 * Valid as it stands. The spaces around the name show that it is trimmed, and two people make the
 * choice between joint and separate meaningful.
 */
const entered = (about: Partial<ItemFormValues>): ItemFormValues => ({
  ...newItemFormValues({}),
  name: ' Teapot ',
  roomIds: ['anna', 'ben'],
  ...about,
})

// Several rows are wrong in two ways at once, which fixes the order: name, people, price,
// quantity, product link, image link. `undefined` stands for entries without a problem.
test.each<[string | undefined, Partial<ItemFormValues>]>([
  ['Give this gift a name.', { name: ' ', roomIds: [] }],
  ['Choose who this gift is for.', { roomIds: [], price: '-1' }],
  ['Price must be zero or more.', { price: 'abc', quantity: '' }],
  ['Quantity must be a whole number of 1 or more.', { quantity: '' }],
  ['Product link must start with http:// or https://', { retailerUrl: 'shop.example', image: 'photo' }],
  ['Image link must start with http:// or https://', { image: 'photo' }],
  // A photo from somebody's device came along from another plan.
  [undefined, { image: 'gift-photo:household/photo.jpg', retailerUrl: ' HTTPS://shop.example ' }],
])('%s', (problem, about) => expect(checkOccasionGift(entered(about))?.message).toBe(problem))

// `toMatchObject` compares the listed values and ignores the rest, so each row names what matters
// to it.
test.each<[Partial<ItemFormValues>, object]>([
  [
    { price: '12.5', status: 'bought', returnBy: '2027-01-31' },
    { price: 12.5, actual_price: 12.5, return_by: '2027-01-31' },
  ],
  [{ price: '12.5' }, { name: 'Teapot', price: 12.5, actual_price: null }],
  [
    { price: ' ', status: 'bought' },
    { price: null, actual_price: null },
  ],
  [{ giftType: 'handmade', status: 'bought', returnBy: '2027-01-31' }, { return_by: null }],
])('%j is saved as %j', (about, values) =>
  expect(occasionGiftInput(entered(about), true).values).toMatchObject(values),
)

test('only a new gift can be one for each of its people', () => {
  const separate = entered({ recipientMode: 'separate' })
  expect(occasionGiftInput(separate, true).recipientMode).toBe('separate')
  expect(occasionGiftInput(separate, false).recipientMode).toBe('joint')
})
