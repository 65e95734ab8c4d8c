import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { shopHost } from './suppressed-promotions'

/** What a product cost or should cost, what it costs now and the difference, where the shop's word can be relied on. */
export function verifiedOfferSaving(offer: AffiliateOffer) {
  const { priceSource, referencePriceKind } = offer
  const isKnownKind = referencePriceKind === 'rrp' || referencePriceKind === 'previous_price'
  if (!priceSource || (priceSource === 'merchant-feed' && !isKnownKind)) return null
  const before = wholePence(offer.originalPrice)
  const now = wholePence(offer.salePrice)
  if (before === null || now === null || now < 0 || before <= now) return null
  return { originalPrice: before / 100, salePrice: now / 100, saving: (before - now) / 100 }
}

/** How much less that is, in whole per cent. */
export const savedPercent = ({ saving, originalPrice }: { saving: number; originalPrice: number }) =>
  Math.round((100 * saving) / originalPrice)

const TWO_DAYS = 172_800_000

/** The price of an offer's product in the shop's own list, while it is fresh. */
export function listedProductPrice(offer: AffiliateOffer, now = Date.now()) {
  const { listedPrice, listedPriceSource, listedPriceCheckedAt, imageUrl, productTitle } = offer
  const age = now - Date.parse(listedPriceCheckedAt ?? '')
  const isProduct = listedPriceSource === 'merchant-feed' && imageUrl?.startsWith('https://') && productTitle
  if (!isProduct || !(age >= 0 && age <= TWO_DAYS)) return null
  const pence = wholePence(listedPrice)
  return pence && pence > 0 && pence < 100_000_000 ? pence / 100 : null
}

function wholePence(pounds: number | null) {
  if (pounds === null || !Number.isFinite(pounds)) return null
  const pence = Math.round(pounds * 100)
  return Math.abs(pounds * 100 - pence) < 0.00001 ? pence : null
}

/** Bundles whose advertised price stands in their title alone. */
const CORRECTED_PROMOTIONS = [
  {
    id: '4152148',
    productId: '13412550',
    path: '/p/colour-shield-regimen/13412550',
    expectedTitle: '28% off Colour Shield Regimen (worth £63, only £36)',
    discount: 28,
    advertisedPrice: 36,
  },
  {
    id: '4151855',
    productId: '17377874',
    path: '/p/purifying-duo/17377874',
    expectedTitle: '24% off Purifying Duo (worth £73, only £42)',
    discount: 24,
    advertisedPrice: 42,
  },
  {
    id: '4152146',
    productId: '15450316',
    path: '/p/baby-blonde-duo/15450316',
    expectedTitle: '22% off Baby Blonde Duo (worth £59, only £35)',
    discount: 22,
    advertisedPrice: 35,
  },
]

/** The advertised price of a bundle, as long as its offer still says exactly what it said when that was checked. */
export function correctedPromotionPrice(offer: AffiliateOffer, now = Date.now()) {
  const row = CORRECTED_PROMOTIONS.find(({ id }) => id === offer.id)
  if (!row || offer.advertiserId !== '17967' || offer.type !== 'promotion' || offer.voucherCode) return null
  // The shop once left out the last bracket.
  const titles = [row.expectedTitle, row.id === '4152148' && row.expectedTitle.slice(0, -1)]
  const holds =
    offer.discountPercent === row.discount &&
    offer.merchantUrl === `https://${shopHost(offer.advertiserId)}${row.path}` &&
    titles.includes(offer.title) &&
    Date.parse(offer.endAt ?? '') > now
  return holds ? row : null
}
