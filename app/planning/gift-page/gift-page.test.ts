/*
 * Checks the texts and lists that a gift's page is built from, and where its way back leads. Each
 * case overrides a few fields of the example gift and compares the result, without rendering
 * anything.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { formatGiftDate } from '../gifts/gift-date'
import type { Item } from '../records'
import { chosenOptions, giftDetails, giftImages } from './gift-details'
import { wayBack } from './way-back'

/**
 * Keys the rows by label, so that a test can ask for one row or for its absence. The order of the
 * rows is lost here and isn't checked.
 */
const detailsOf = (about: Partial<Item>) =>
  Object.fromEntries(giftDetails(gift(about)).map(({ label, value }) => [label, value]))

test('a bought gift tells all that is known of it', () => {
  // The retailer's address is a javascript: one, so the product link has to come from source_url.
  // The price of 45 has no actual_price beside it, which is why a bought gift ends up with "Not
  // added".
  const teapot = detailsOf({
    status: 'bought',
    retailer_name: 'co',
    retailer_url: 'javascript:alert(1)',
    source_url: 'https://www.pottery-shed.co.uk/teapot',
    price: 45,
    quantity: 2,
    ordered: true,
    ordered_date: '2026-12-01',
    delivered: true,
    storage_location: 'Loft',
    tags: ['capture_source:clipboard', 'wrapping:not_required'],
  })
  // Compares the whole object, so a row too many fails as well as one missing: Brand and Notes,
  // for example, must not appear.
  expect(teapot).toEqual({
    Retailer: 'Pottery Shed',
    'Added from': 'Imported from your clipboard',
    Price: 'Not added',
    Quantity: '2',
    Hidden: 'Loft',
    'Date added': '1 Nov 2026',
    Purchased: 'Not added',
    Ordered: '1 Dec 2026',
    Delivered: 'Yes',
    Wrapping: 'Not needed',
  })
})

test.each([
  [
    'made at home',
    { gift_type: 'handmade', price: 5, ordered: true, return_by: '2027-01-14' },
    'Estimated cost',
    '£5',
  ],
  [
    'paid by somebody else',
    { status: 'bought', purchased_by_other: true, actual_price: 5 },
    'Price',
    'Not recorded for your spend',
  ],
] as const)('the price of a gift %s', (_gift, about, label, price) => {
  // The handmade gift is ordered and has a return date, yet neither row may show, as both are left
  // out for handmade gifts.
  const details = detailsOf(about)
  expect(details).toMatchObject({ [label]: price })
  expect(details).not.toHaveProperty('Ordered')
  expect(details).not.toHaveProperty('Return by')
})

// The reference takes the place of the signed image, and "/b", given twice around an empty string,
// is listed once.
test('options and pictures are listed as far as there are any', () => {
  // The 0 stays because it is tested as the text "0". The blank is trimmed away, and null goes
  // with the nested object, since typeof calls both "object".
  const options = { Size: 'M', Candles: 0, Colour: ' ', Engraving: null, Fit: { UK: 5 } }
  expect(chosenOptions(gift({ selected_options: options }))).toEqual(['Size: M', 'Candles: 0'])
  expect(
    giftImages(gift({ image: '/signed', image_reference: 'gift-photo:1', images: ['/b', '', '/b'] })),
  ).toEqual(['gift-photo:1', '/b'])
})

// Text that is no date comes back unchanged, while empty text gives null, which giftDetails needs
// to leave the row out.
test.each([
  ['2027-01-14', '14 Jan 2027'],
  ['2026-12-24T10:00:00+00:00', '24 Dec 2026'],
  ['next week', 'next week'],
  ['', null],
])('the date %s reads %s', (date, text) => expect(formatGiftDate(date)).toBe(text))

// Only mum and dad are passed as people. With "archived" and "mum" one of them is left, so the way
// leads to a single person; with both it leads to the whole plan, and with "archived" alone to all
// birthdays.
test.each<[string, Partial<Item>]>([
  ['/person/$roomId', { room_ids: ['archived', 'mum'] }],
  ['/christmas', { room_ids: ['mum', 'dad'] }],
  ['/birthdays/person/$roomId', { room_ids: ['mum'], occasion: 'birthday' }],
  ['/birthdays', { room_ids: ['archived'], occasion: 'birthday' }],
  ['/occasion/$occasionId', { room_ids: ['mum'], occasion: 'custom', upcoming_occasion_id: 'wedding' }],
  ['/gift-inbox', { is_stash: true }],
  ['/gift-stash', { is_stash: true, status: 'bought' }],
  ['/extra-expenses', { is_extra_expense: true }],
])('the way back leads to %s for %j', (to, about) => {
  expect(wayBack(gift(about), [{ id: 'mum' }, { id: 'dad' }], false).link.to).toBe(to)
})
