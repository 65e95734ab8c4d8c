/*
 * Checks how a shop offer becomes a quick-add reminder and how it becomes a favourite voucher.
 * Both start from the same sample offer, with single fields replaced per case, and the cases
 * centre on missing titles, long terms and end dates.
 */
import { expect, test } from 'vitest'
import { quickAddFromOffer } from '../quick-add/quick-add-record'
import type { AffiliateOffer } from '../shops/affiliate-offer'
import { favouriteFromOffer, isFavouriteExpired } from './favourite-record'

/**
 * Fields passed in about win over the sample values because they are spread last.
 */
const offer = (about: Partial<AffiliateOffer> = {}) =>
  ({
    id: '9',
    advertiserId: '12',
    retailer: 'Potters',
    title: '10% off teapots',
    productTitle: null,
    imageUrl: 'https://shop.example/pot.jpg',
    voucherCode: null,
    endAt: null,
    terms: '',
    trackingUrl: 'https://click.example/',
    ...about,
  }) as AffiliateOffer

/**
 * The notes begin with this sentence, and each further detail follows on a line of its own.
 */
const reminder = 'Deal or discount code reminder. Check eligibility and the final price at the retailer.'

test('an offer is kept as a reminder without a price', () => {
  expect(quickAddFromOffer(offer())).toMatchObject({
    name: '10% off teapots',
    image: null,
    price: null,
    notes: reminder,
  })
  // With a product title the offer's picture is used too, while the first case has the same
  // imageUrl but expects null. Of the 600 characters of terms, 500 are kept.
  const product = { productTitle: 'Sage teapot', voucherCode: 'POT10', terms: 'x'.repeat(600) }
  const { name, image, notes } = quickAddFromOffer(offer(product))
  expect([name, image]).toEqual(['Sage teapot', 'https://shop.example/pot.jpg'])
  expect(notes).toBe(`${reminder}\nOffer: 10% off teapots\nCode: POT10\nTerms: ${'x'.repeat(500)}`)
})

// Midnight on 26 December gives the 25th, the last day the offer can still be used. In June
// Britain is an hour ahead of UTC, so 23:30 on the 30th is already 1 July.
test.each([
  ['2026-12-31T23:30:00Z', '\nAdvertised expiry: 31/12/2026'],
  ['2026-12-26T00:00:00Z', '\nAdvertised expiry: 25/12/2026'],
  ['2026-06-30T23:30:00Z', '\nAdvertised expiry: 01/07/2026'],
  ['soon', ''],
])('an offer that ends %s is noted with its last day in Britain', (endAt, line) => {
  expect(quickAddFromOffer(offer({ endAt })).notes).toBe(reminder + line)
})

// One millisecond before the end the voucher still runs; at the end itself it has expired.
test('a voucher without a sensible end never ends', () => {
  const end = '2026-12-31T23:30:00Z'
  expect(favouriteFromOffer(offer({ endAt: 'soon' })).expires_at).toBeNull()
  expect(isFavouriteExpired({ expires_at: null })).toBe(false)
  expect(isFavouriteExpired({ expires_at: end }, Date.parse(end) - 1)).toBe(false)
  expect(isFavouriteExpired({ expires_at: end }, Date.parse(end))).toBe(true)
})
