import { afterAll, beforeAll, describe, expect, test } from 'vitest'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { sampleOffer as offer } from '../sample-offer'
import { rankBestOffers } from './best-offers'
import { filterCurrentOffers, isCommissionOnlyAnnouncement, parsePercentOffPhrase } from './current-offers'
import { type OfferCategory, offerMatchesCategory } from './offer-category'
import { correctedPromotionPrice, listedProductPrice, verifiedOfferSaving } from './offer-prices'
import { canonicalAffiliateDestination, destinationKey } from './shop-destination'

beforeAll(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = {
    affiliateHosts: ['click.example'],
    affiliatePublisherId: '42',
    shopHosts: { '17967': 'beauty.example', '61233': 'sound.example', '6617': 'toys.example' },
  }
})
afterAll(() => {
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

const now = Date.parse('2026-11-20T12:00:00Z')
const isShown = (about: Partial<AffiliateOffer>, at = now) =>
  filterCurrentOffers([offer(about)], at).length === 1

describe('an offer is shown while it holds and says something to shoppers', () => {
  const commission = 'Publishers: earn 12% commission on all sales'
  test.each<[string, Partial<AffiliateOffer>, boolean]>([
    ['without an end', { endAt: null }, true],
    ['that ends right now', { endAt: '2026-11-20T12:00:00Z' }, false],
    ['that ends a moment later', { endAt: '2026-11-20T12:00:00.001Z' }, true],
    ['that ends at no time', { endAt: 'soon' }, false],
    ['of the excluded marketplace', { retailer: 'Ali Express UK' }, false],
    ['of a shop that begins alike', { retailer: 'Alison & Co' }, true],
    ['for partners alone', { description: commission }, false],
    ['for partners, with a code for shoppers', { description: commission, terms: 'Use code FUN' }, true],
    ['for partners, with pounds off', { description: `${commission}. £5 off` }, true],
    ['for partners, but a voucher', { type: 'voucher', description: commission }, true],
    ['of free delivery alone', { title: 'Free UK next-day delivery', description: 'On all orders.' }, false],
    ['of delivery for free', { title: 'Shipping is free', description: '' }, false],
    ['of free delivery and a percentage', { title: 'Free delivery', description: '10% off as well' }, true],
    ['of free delivery and pounds off', { title: 'Free delivery', description: '£5 off' }, true],
    ['of free delivery and a bundle', { title: 'Free delivery and 3 for £10', description: '' }, true],
    ['of free delivery and one more', { title: 'Free delivery', description: 'Buy one, get one free' }, true],
  ])('%s', (_name, about, expected) => {
    expect(isShown({ title: 'Toys', ...about })).toBe(expected)
  })
})

test('the first percentage off counts, also when it is none', () => {
  expect(
    ['Up to 30% off, then 50% off', '0% off, 20% sale', '150% off', '20% more'].map(parsePercentOffPhrase),
  ).toEqual([30, null, null, null])
  expect(
    isCommissionOnlyAnnouncement(offer({ description: 'Affiliates get 7.5 % commission, 0% off' })),
  ).toBe(true)
})

test('promotions that no longer hold are left out, each for its own reason', () => {
  const caseFiles = { id: '4150641', advertiserId: '46005' }
  const days = [
    '2026-11-26T23:59:59Z',
    '2026-11-27T00:00:00Z',
    '2026-11-30T23:59:59Z',
    '2026-12-01T00:00:00Z',
  ]
  expect(days.map((day) => isShown(caseFiles, Date.parse(day)))).toEqual([true, false, false, true])

  const wrongModel = { id: '3946029', advertiserId: '61233', title: 'Wave Pro deal' }
  expect(isShown({ ...wrongModel, merchantUrl: 'https://sound.example/EarFun-Tune-Pro' })).toBe(false)
  expect(isShown({ ...wrongModel, merchantUrl: 'https://sound.example/wave-pro' })).toBe(true)

  const page = 'sound.example/eu/headphones/earfun-air-2-nc-hi-res-true-wireless-earbuds-white'
  const whiteOnes = { id: '3945643', advertiserId: '61233' }
  expect(isShown({ ...whiteOnes, merchantUrl: `https://www.${page}/` })).toBe(false)
  const click = `https://click.example/cread.php?awinmid=61233&awinaffid=42&ued=`
  const trackingUrl = click + encodeURIComponent(`https://www.${page}/?utm_source=x&SOURCE=aw#top`)
  expect(isShown({ ...whiteOnes, merchantUrl: null, trackingUrl })).toBe(false)
  expect(isShown({ ...whiteOnes, merchantUrl: `https://${page}?colour=black` })).toBe(true)

  const twoToys = { id: '4047549', advertiserId: '6617', title: 'Toys: 2 for £15' }
  expect(isShown({ ...twoToys, merchantUrl: 'https://toys.example/collections/2-for-15' })).toBe(false)
  expect(isShown({ ...twoToys, merchantUrl: 'https://toys.example/collections/2-for-15/' })).toBe(true)
})

test('a destination is the same however its link is written', () => {
  expect(destinationKey('https://WWW.Shop.example/a/?b=1#c')).toBe('shop.example/a?b=1')
  expect(destinationKey('http://shop.example/a')).toBeNull()
  const behind = (page: string) =>
    canonicalAffiliateDestination(`https://www.click.example/cread.php?ued=${encodeURIComponent(page)}`)
  expect(behind('https://www.shop.example/a/?z=2&gclid=1&a=2&a=1&source=AW')).toBe(
    'https://shop.example/a?a=1&a=2&z=2',
  )
  for (const page of [
    'http://shop.example',
    'https://me:you@shop.example',
    'https://localhost/',
    'nowhere',
  ]) {
    expect(behind(page), page).toBeNull()
  }
  expect(canonicalAffiliateDestination('https://other.example/?ued=https://shop.example')).toBeNull()
})

describe('prices are shown only where they can be relied on', () => {
  const pair = { priceSource: 'merchant-feed', referencePriceKind: 'rrp', originalPrice: 30, salePrice: 20 }
  const saving = { originalPrice: 30, salePrice: 20, saving: 10 }
  test.each<[string, Partial<AffiliateOffer>, typeof saving | null]>([
    ['a recommended price', pair, saving],
    ['another reference', { ...pair, referencePriceKind: 'market' }, null],
    [
      'another reference that the shop confirmed',
      { ...pair, priceSource: 'retailer-confirmed', referencePriceKind: 'x' },
      saving,
    ],
    ['no source', { ...pair, priceSource: '' }, null],
    ['parts of a penny', { ...pair, salePrice: 19.999 }, null],
    ['equal prices', { ...pair, salePrice: 30 }, null],
    ['a price below nothing', { ...pair, salePrice: -1 }, null],
    [
      'awkward pennies',
      { ...pair, originalPrice: 8.3, salePrice: 1.1 },
      { originalPrice: 8.3, salePrice: 1.1, saving: 7.2 },
    ],
  ])('before and after: %s', (_name, about, expected) => {
    expect(verifiedOfferSaving(offer(about))).toEqual(expected)
  })

  const listed = {
    listedPriceSource: 'merchant-feed',
    imageUrl: 'https://shop.example/a.jpg',
    productTitle: 'Kettle',
    listedPrice: 24.5,
    listedPriceCheckedAt: '2026-11-18T12:00:00Z',
  }
  test.each<[string, Partial<AffiliateOffer>, number | null]>([
    ['two days old', listed, 24.5],
    ['older', { ...listed, listedPriceCheckedAt: '2026-11-18T11:59:59.999Z' }, null],
    ['from the future', { ...listed, listedPriceCheckedAt: '2026-11-20T12:00:01Z' }, null],
    ['never checked', { ...listed, listedPriceCheckedAt: null }, null],
    ['without a secure photo', { ...listed, imageUrl: 'http://shop.example/a.jpg' }, null],
    ['from elsewhere', { ...listed, listedPriceSource: 'title' }, null],
    ['nearly a million', { ...listed, listedPrice: 999_999.99 }, 999_999.99],
    ['a million', { ...listed, listedPrice: 1_000_000 }, null],
    ['nothing', { ...listed, listedPrice: 0 }, null],
  ])('listed: %s', (_name, about, expected) => {
    expect(listedProductPrice(offer(about), now)).toBe(expected)
  })

  test('a bundle has its advertised price while its offer says exactly that', () => {
    const bundle = {
      id: '4152148',
      advertiserId: '17967',
      discountPercent: 28,
      merchantUrl: 'https://beauty.example/p/colour-shield-regimen/13412550',
      title: '28% off Colour Shield Regimen (worth £63, only £36)',
      endAt: '2026-12-01T00:00:00Z',
    }
    expect(correctedPromotionPrice(offer(bundle), now)).toMatchObject({ advertisedPrice: 36 })
    expect(correctedPromotionPrice(offer({ ...bundle, title: bundle.title.slice(0, -1) }), now)).toBeTruthy()
    for (const change of [
      { title: bundle.title.slice(0, -2) },
      { voucherCode: 'X' },
      { discountPercent: 27 },
      { endAt: null },
      { endAt: '2026-11-20T12:00:00Z' },
      { merchantUrl: 'https://beauty.example/sale' },
      { type: 'voucher' as const },
    ]) {
      expect(correctedPromotionPrice(offer({ ...bundle, ...change }), now), JSON.stringify(change)).toBeNull()
    }
  })
})

test.each<[string, Partial<AffiliateOffer>, OfferCategory[]]>([
  ['jigsaws', { title: 'Jigsaws, two for one' }, ['toys']],
  ['fillers for party bags', { title: 'Party bag toys' }, []],
  ['a watch', { title: 'A watch for her' }, ['jewellery']],
  ['a maker of headphones', { title: 'Autumn sale', retailer: 'EarFun UK' }, ['games_tech', 'tech']],
  [
    'photo frames',
    { title: 'Photo frames', description: 'Electronic ones, too', retailer: 'Gamer' },
    ['gaming'],
  ],
  ['a bookshop', { title: 'Everything', retailer: 'Corner Bookshop' }, ['books']],
  ['a diffuser', { title: 'Reed diffusers', description: 'A fragrance' }, ['home']],
  ['an accent', { title: 'Home décor' }, ['home']],
  ['a console', { title: 'Nintendo bundles' }, ['games_tech', 'gaming']],
  ['a code', { voucherCode: 'TEN', title: 'Hampers' }, ['codes', 'food_hampers']],
])('%s stands on its shelves', (_name, about, expected) => {
  const shelves: OfferCategory[] = [
    'codes',
    'games_tech',
    'books',
    'beauty',
    'toys',
    'jewellery',
    'home',
    'flowers',
    'personalised',
    'experiences',
    'food_hampers',
    'tech',
    'gaming',
  ]
  expect(shelves.filter((shelf) => offerMatchesCategory(offer(about), shelf))).toEqual(expected)
})

test('the best offers are certain, then large, then confirmed, then of shops that people know', () => {
  const pair = { priceSource: 'merchant-feed', referencePriceKind: 'rrp', originalPrice: 40, salePrice: 30 }
  const inOrder = [
    offer({ id: 'confirmed 33', ...pair, salePrice: 26.8 }),
    offer({ id: 'certain 30', discountPercent: 30 }),
    offer({ id: 'confirmed 25', discountPercent: 25, ...pair }),
    offer({ id: 'popular 25', discountPercent: 25, advertiserId: '3787' }),
    offer({ id: 'newer 25', discountPercent: 25, addedAt: '2026-11-02T00:00:00Z' }),
    offer({ id: '25 a', discountPercent: 25 }),
    offer({ id: '25 b', discountPercent: 25 }),
    offer({ id: 'up to 50', discountPercent: 50, upTo: true }),
    offer({ id: 'code', voucherCode: 'A' }),
    offer({ id: 'neither', ...pair, upTo: true }),
  ]
  expect(rankBestOffers(inOrder.toReversed()).map(({ id }) => id)).toEqual(inOrder.map(({ id }) => id))
})
