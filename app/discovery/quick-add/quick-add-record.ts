import { formatDate } from '~/app/core/calendar/format-date'
import { cutText } from '~/app/core/text/cut-text'
import type { CatalogueGift } from '../catalogue/catalogue-gift'
import type { AffiliateOffer } from '../shops/affiliate-offer'

/** A product or an offer on its way to somebody's list. */
export interface QuickAddRecord {
  kind: 'gift' | 'voucher'
  name: string
  price: number | null
  image: string | null
  retailer: string
  /** The shop's click link. */
  affiliateUrl: string
  notes: string | null
}

export const quickAddFromGift = ({ title, price, image, retailer, url }: CatalogueGift): QuickAddRecord => ({
  kind: 'gift',
  name: title,
  price,
  image,
  retailer,
  affiliateUrl: url,
  notes: null,
})

export const quickAddFromOffer = (offer: AffiliateOffer): QuickAddRecord => ({
  kind: 'voucher',
  name: offer.productTitle || offer.title,
  price: null,
  image: offer.productTitle ? offer.imageUrl : null,
  retailer: offer.retailer,
  affiliateUrl: offer.trackingUrl,
  notes: notesOf(offer),
})

const notesOf = ({ productTitle, title, voucherCode, endAt, terms }: AffiliateOffer) =>
  [
    'Deal or discount code reminder. Check eligibility and the final price at the retailer.',
    productTitle && `Offer: ${title}`,
    voucherCode && `Code: ${voucherCode}`,
    endAt &&
      Number.isFinite(Date.parse(endAt)) &&
      `Advertised expiry: ${formatDate(new Date(endAt), britishDay)}`,
    terms && `Terms: ${cutText(terms, 500)}`,
  ]
    .filter(Boolean)
    .join('\n')

const britishDay = { timeZone: 'Europe/London', day: '2-digit', month: '2-digit', year: 'numeric' } as const
