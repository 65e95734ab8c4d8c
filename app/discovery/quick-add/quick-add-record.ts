/*
 * Brings a catalogue gift and a shop's offer into one shape, so that whatever adds them to a list
 * needs to know only that shape. A gift is copied across with its price and no notes. An offer
 * carries its details as text in the notes, since the record has no fields for a code or a last
 * day.
 */
import { cutText } from '~/app/core/text/cut-text'
import type { CatalogueGift } from '../catalogue/catalogue-gift'
import type { AffiliateOffer } from '../shops/affiliate-offer'
import { lastDayOf } from '../shops/last-day'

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

/**
 * The price stays null even where the offer lists one. An empty product title counts as none, so
 * the offer's own title becomes the name and its picture is left out.
 */
export const quickAddFromOffer = (offer: AffiliateOffer): QuickAddRecord => ({
  kind: 'voucher',
  name: offer.productTitle || offer.title,
  price: null,
  image: offer.productTitle ? offer.imageUrl : null,
  retailer: offer.retailer,
  affiliateUrl: offer.trackingUrl,
  notes: notesOf(offer),
})

function notesOf(offer: AffiliateOffer) {
  // Missing parts are null or empty and are filtered out, so no blank lines remain. An offer with
  // only a code gives two lines: the reminder and "Code: ...".
  const { productTitle, title, voucherCode, terms } = offer
  const lastDay = lastDayOf(offer, { day: '2-digit', month: '2-digit' })
  return [
    'Deal or discount code reminder. Check eligibility and the final price at the retailer.',
    productTitle && `Offer: ${title}`,
    voucherCode && `Code: ${voucherCode}`,
    lastDay && `Advertised expiry: ${lastDay}`,
    terms && `Terms: ${cutText(terms, 500)}`,
  ]
    .filter(Boolean)
    .join('\n')
}
