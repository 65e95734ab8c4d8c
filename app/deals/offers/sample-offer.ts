import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'

/** An offer about nothing, for tests to say what matters. */
export const sampleOffer = (about: Partial<AffiliateOffer> = {}): AffiliateOffer => ({
  id: '1',
  advertiserId: '999',
  retailer: 'A Shop',
  title: 'A sale',
  description: '',
  terms: null,
  type: 'promotion',
  voucherCode: null,
  discountPercent: null,
  upTo: false,
  endAt: null,
  addedAt: '2026-11-01T00:00:00Z',
  trackingUrl: 'https://click.example/cread.php?awinmid=999&awinaffid=42&ued=https%3A%2F%2Fshop.example%2F',
  merchantUrl: 'https://shop.example/',
  imageUrl: null,
  productTitle: null,
  listedPrice: null,
  listedPriceSource: null,
  listedPriceCheckedAt: null,
  priceSource: null,
  referencePriceKind: null,
  originalPrice: null,
  salePrice: null,
  ...about,
})
