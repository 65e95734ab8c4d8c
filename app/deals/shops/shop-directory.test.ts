/*
 * Checks which shops the directory lists, how they are counted and sorted, and how they are
 * described and searched. Gifts and offers are small samples that share one advertiser and link,
 * and the offers go through the real shelf rules.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { sampleOffer } from '../offers/sample-offer'
import { shelvesOf } from './offer-shelves'
import { buildShopDirectory, shopMatchesFilter, stockOf } from './shop-directory'

// Whether a link is ours is judged by this configuration, so it must stand before the first test
// runs. The publisher id matches the one in the sample link.
beforeAll(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = { affiliateHosts: ['click.example'], affiliatePublisherId: '42' }
})
afterAll(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

const now = Date.parse('2026-11-20T12:00:00Z')
const url = 'https://click.example/cread.php?awinmid=999&awinaffid=42'
/**
 * The blanks around the name are there on purpose: the directory has to trim them.
 */
const gift = (family: 'toys' | 'beauty' | 'home', about = {}) => ({
  advertiserId: '999',
  retailer: ' A Shop ',
  url,
  family,
  ...about,
})
const offer = (about: Partial<AffiliateOffer> = {}) => sampleOffer({ trackingUrl: url, ...about })

const sorted = (...offers: AffiliateOffer[]) => ({ offers, shelvesOf })

test('a shop is counted and sorted by what it has to show now', () => {
  const shop = { id: '999', name: 'A Shop' }
  const toys = [gift('toys'), gift('toys'), gift('toys')]
  // One offer belongs to the books and the other to no shelf. Both count as vouchers, but the
  // second adds no category because the shop has gifts.
  const books = sorted(offer({ title: 'Books' }), offer())
  expect(buildShopDirectory(toys, books, now)).toEqual([
    { ...shop, gifts: 3, vouchers: 2, categories: ['toys', 'books'] },
  ])
  // With neither gifts nor a shelf, the shop still needs a category to be found under.
  expect(buildShopDirectory([], sorted(offer()), now)).toEqual([
    { ...shop, gifts: 0, vouchers: 1, categories: ['gifts_more'] },
  ])
  expect(buildShopDirectory([gift('beauty')], sorted(offer()), now)).toMatchObject([
    { categories: ['beauty'] },
  ])
  // The joined shop knows of 40 gifts where the feed holds 3, and its home family falls under the
  // remaining gifts.
  const joined = [{ ...shop, gifts: 40, families: ['toys' as const, 'home' as const] }]
  expect(buildShopDirectory(toys, sorted(), now, joined)).toMatchObject([
    { gifts: 40, categories: ['toys', 'gifts_more'] },
  ])
})

test('a shop says how much it has once that is known', () => {
  // Undefined means not known yet and is left out of the text. An empty list is known and gives "0
  // vouchers".
  const said = (known: typeof gifts | undefined, offers: ReturnType<typeof sorted> | undefined) =>
    buildShopDirectory(known, offers, now).map((shop) => stockOf(shop, 'gift'))
  const gifts = [gift('toys'), gift('toys')]
  expect(said(gifts, undefined)).toEqual(['2 gifts'])
  expect(said(undefined, sorted(offer()))).toEqual(['1 voucher'])
  expect(said(gifts, sorted())).toEqual(['2 gifts · 0 vouchers'])
})

test('what may not be shown, has ended or names no shop is not counted', () => {
  // In turn: another publisher's link, an excluded retailer, a blank name and an id with a leading
  // zero.
  const gifts = [
    gift('toys', { url: url.replace('42', '43') }),
    gift('toys', { retailer: 'AliExpress' }),
    gift('toys', { retailer: ' ' }),
    gift('toys', { advertiserId: '0123' }),
  ]
  // One ended a second before now, one has an end that can't be read, and one has a link that
  // isn't ours.
  const offers = sorted(
    offer({ endAt: '2026-11-20T11:59:59Z' }),
    offer({ endAt: 'soon' }),
    offer({ trackingUrl: 'https://shop.example/' }),
  )
  expect(buildShopDirectory(gifts, offers, now)).toEqual([])
})

test('shops are found by a part of their name and by what they sell', () => {
  const shop = { id: '1', name: 'Tumblewick Toys', gifts: 1, vouchers: 0, categories: ['toys' as const] }
  // The search ignores case and outer blanks, and both the name and the category have to match.
  expect(shopMatchesFilter(shop, ' TOY ', 'toys')).toBe(true)
  expect(shopMatchesFilter(shop, 'toy', 'books')).toBe(false)
  expect(shopMatchesFilter(shop, 'book', 'all')).toBe(false)
})
