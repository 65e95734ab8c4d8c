/*
 * Tests the search from the typed query to the sorted list: how words become terms, which offers
 * fit them and in what order, and how each sort arranges a mixed list.
 */
import { expect, test } from 'vitest'
import { sampleOffer as offer } from '../sample-offer'
import { findOffers } from './find-offers'
import { parseOfferQuery } from './offer-words'
import { type OfferSort, sortOffers } from './sort-offers'

const termsOf = (query: string) => parseOfferQuery(query).map(({ exact }) => exact)

test('a query is read in the names that shoppers use', () => {
  // "Mobile-Phones!" loses its signs and is then taken as one name of two words, while "for" is
  // dropped as a stop word.
  expect(termsOf('Phone case for Mobile-Phones!')).toEqual(['phone', 'case', 'mobile phones'])
  expect(termsOf('eau de parfum')).toEqual(['eau de parfum'])
  expect(termsOf('the & …')).toEqual([])
  expect(termsOf(`${'x'.repeat(100)}y`)).toEqual(['x'.repeat(100)])
  // Only the whole "eau de parfum" is a known name, so "parfum" alone has no related words.
  expect(parseOfferQuery('Parfum')).toEqual([{ exact: 'parfum', related: [] }])
  // "make up" and "make-up" become the same text, which the group holds once, so two others
  // remain.
  expect(parseOfferQuery('make-up')).toEqual([{ exact: 'make up', related: ['makeup', 'cosmetics'] }])
})

const offers = [
  offer({ id: 'wireless', title: 'Wireless headphones' }),
  offer({ id: 'earbuds', title: 'Earbuds in white' }),
  offer({ id: 'linkbuds', title: 'Sony LinkBuds' }),
  offer({ id: 'sony', title: 'Sony televisions' }),
  offer({ id: 'airpods', title: 'AirPods', retailer: 'Apple' }),
  offer({ id: 'laptop', title: 'Laptops and more', description: 'Café crème' }),
]

test.each<[string, string[]]>([
  ['earbuds', ['earbuds', 'linkbuds', 'airpods', 'wireless']],
  // Both words, then what fits the name alone: that it is by Sony isn't enough.
  ['sony headphones', ['linkbuds', 'wireless', 'airpods', 'earbuds']],
  ['lapt', ['laptop']],
  ['lap', []],
  ['CAFE', ['laptop']],
  ['wireless laptop', ['laptop']],
  ['of the', offers.map(({ id }) => id)],
])('"%s" finds what fits, best first', async (search, expected) => {
  // None of these offers sets its own addedAt, so sorting by newest leaves the order of relevance
  // visible.
  const wish = { search, category: 'all', subcategory: 'all', sort: 'newest' } as const
  // For "earbuds", the title itself gives 6, the models LinkBuds and AirPods 5 each, and the
  // related "headphones" 4. The two with 5 stay in the order of the list.
  expect((await findOffers(offers, wish)).map(({ id }) => id)).toEqual(expected)
})

test.each<[OfferSort, string[]]>([
  ['savings', ['30', 'popular 20', '20', 'up to 50', 'code']],
  ['newest', ['20', '30', 'popular 20', 'up to 50', 'code']],
  ['ending', ['up to 50', '30', 'code', '20', 'popular 20']],
  ['vouchers', ['code']],
])('offers are sorted by %s', (sort, expected) => {
  // Unreadable dates are deliberate: "once" counts as oldest, and "never" sorts with the offers
  // that have no end.
  const mixed = [
    offer({ id: 'code', voucherCode: 'A', addedAt: 'once' }),
    offer({ id: 'up to 50', discountPercent: 50, upTo: true, endAt: '2026-12-01T00:00:00Z' }),
    offer({ id: '20', discountPercent: 20, addedAt: '2026-11-09T00:00:00Z', endAt: 'never' }),
    offer({ id: '30', discountPercent: 30, addedAt: '2026-11-05T00:00:00Z', endAt: '2026-12-02T00:00:00Z' }),
    offer({ id: 'popular 20', discountPercent: 20, advertiserId: '3787', addedAt: '2026-11-04T00:00:00Z' }),
  ]
  expect(sortOffers(mixed, sort).map(({ id }) => id)).toEqual(expected)
})
