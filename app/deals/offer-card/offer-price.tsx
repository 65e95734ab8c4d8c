/*
 * Shows at most one kind of price for an offer, trying three sources in a fixed order: a verified
 * saving, the retailer's listed price, then an advertised bundle price. The first one that gives a
 * value returns at once, so two kinds of price never stand together. Each branch draws through the
 * same small group component, and when no source gives a value nothing is rendered.
 */
import type { ReactNode } from 'react'
import { formatCurrency } from '~/app/core/money/format-currency'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import {
  correctedPromotionPrice,
  listedProductPrice,
  verifiedOfferSaving,
} from '../offers/rules/offer-prices'

/** What the price before the saving is. */
export const referenceLabel = ({ referencePriceKind }: AffiliateOffer) =>
  referencePriceKind === 'rrp' ? 'RRP' : referencePriceKind === 'previous_price' ? 'Was' : 'Reference price'

/** The one price that an offer can show, if any can be relied on. */
export function OfferPrice({ offer, now }: { offer: AffiliateOffer; now?: number }) {
  const saving = verifiedOfferSaving(offer)
  if (saving) {
    // One label serves twice: an `rrp` offer has "RRP" before the struck-through price and "vs
    // RRP" in the note.
    const label = referenceLabel(offer)
    return (
      <Prices label="Product offer pricing" note={`Save ${formatCurrency(saving.saving)} vs ${label}`}>
        <span>
          {label} <s>{formatCurrency(saving.originalPrice)}</s>
        </span>{' '}
        <span>
          {offer.voucherCode ? 'With code' : 'Now'} <strong>{formatCurrency(saving.salePrice)}</strong>
        </span>
      </Prices>
    )
  }
  const listed = listedProductPrice(offer, now)
  // This tests for a truthy value, so a price of 0 falls through to the bundle price just as a
  // missing one does.
  if (listed) {
    return (
      <Prices
        label="Retailer listed product price"
        note={offer.voucherCode && 'Code discount not included; checkout price may differ.'}
      >
        Retailer listed price <strong>{formatCurrency(listed)}</strong>
      </Prices>
    )
  }
  const bundle = correctedPromotionPrice(offer, now)
  if (!bundle) return null
  return (
    <Prices label="Advertised bundle price" note="Check the final price with the retailer.">
      Advertised price <strong>{formatCurrency(bundle.advertisedPrice)}</strong>
    </Prices>
  )
}

const Prices = ({ label, note, children }: { label: string; note: ReactNode; children: ReactNode }) => (
  // biome-ignore lint/a11y/useSemanticElements: a fieldset is for controls
  <div role="group" aria-label={label} className="offer-price">
    <p>{children}</p>
    {note && <p>{note}</p>}
  </div>
)
