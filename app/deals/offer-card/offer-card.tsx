/*
 * Draws one affiliate offer with its picture, headline, price and controls, or nothing at all if
 * its link isn't ours or it offers free delivery only. The headline is worked out first, since the
 * name takes the large type where there is none. A voucher code decides what stands in the row of
 * actions: the copy button with a code, the end date without one. The helpers below choose the
 * headline, the picture and the note on one particular sale.
 */
import { ArrowRight, ChevronDown, ExternalLink, Plus, Tag } from 'lucide-react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { FavouriteHeartButton } from '~/app/discovery/favourites/favourite-heart-button'
import { type QuickAddRecord, quickAddFromOffer } from '~/app/discovery/quick-add/quick-add-record'
import { isValidAffiliateLink } from '~/app/discovery/shops/affiliate-link'
import type { AffiliateOffer } from '~/app/discovery/shops/affiliate-offer'
import { lastDayOf } from '~/app/discovery/shops/last-day'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { Badge } from '~/app/ui/badge'
import { confirmedPercent } from '../offers/rules/best-offers'
import { isFreeDeliveryOnlyOffer } from '../offers/rules/current-offers'
import { CopyCode } from './copy-code'
import { OfferPrice, referenceLabel } from './offer-price'
import './offer-card.css'

/**
 * The handlers also decide what is drawn: without its handler, the heart, the quick add button or
 * the link to more deals is left out.
 */
interface OfferCardProps {
  offer: AffiliateOffer
  now?: number
  onMoreFromShop?: (advertiserId: string) => void
  onQuickAdd?: (record: QuickAddRecord) => void
  isFavourite?: boolean
  favouriteSaving?: boolean
  onToggleFavourite?: () => void
}

/** A shop's offer as a ticket. All of it leads to the shop, but for the controls on it. */
export function OfferCard({ offer, now, onMoreFromShop, onQuickAdd, ...favourite }: OfferCardProps) {
  const { retailer, title, trackingUrl, voucherCode, terms, description } = offer
  // The link is checked against our own publisher id before anything is drawn, because the card
  // calls it an affiliate link.
  const isOurs = isValidAffiliateLink(trackingUrl, publicConfig().affiliatePublisherId)
  if (!isOurs || isFreeDeliveryOnlyOffer(offer)) return null
  const kind = offer.type === 'voucher' ? 'voucher' : 'offer'
  // An empty product title falls back to the offer's title too, which a check for null alone
  // wouldn't do.
  const name = offer.productTitle || title
  const headline = headlineOf(offer)
  const lastDay = lastDayOf(offer, { day: 'numeric', month: 'short' })
  // With a code this moves to a line of its own below the actions, as the copy button takes its
  // place there.
  const end = lastDay && `Ends ${lastDay}`
  return (
    <article data-tov-voucher-card={kind} data-offer-kind={kind} className="offer">
      <header>
        <p className="offer-shop">{retailer}</p>
        <Badge variant="outline">Ad · affiliate link</Badge>
        <Badge variant="outline">OFFER</Badge>
      </header>
      <div className="offer-what">
        <Picture offer={offer} name={name} />
        <div>
          {headline && <p className="offer-headline font-display text-section">{headline}</p>}
          <h3 className={headline ? undefined : 'font-display text-section'}>{name}</h3>
          <OfferPrice offer={offer} now={now} />
        </div>
      </div>
      <div className="offer-actions">
        {voucherCode ? (
          <CopyCode code={voucherCode} retailer={retailer} />
        ) : (
          <p>{end ?? 'Affiliate offer'}</p>
        )}
        {favourite.onToggleFavourite && (
          <FavouriteHeartButton
            saved={favourite.isFavourite ?? false}
            disabled={favourite.favouriteSaving ?? false}
            itemName={name}
            onToggle={favourite.onToggleFavourite}
          />
        )}
        <a
          href={trackingUrl}
          target="_blank"
          rel="sponsored noopener noreferrer"
          className="button"
          data-variant="secondary"
        >
          <span aria-hidden>Visit offer</span>
          <span className="sr-only">{`View ${title} at ${retailer} (affiliate link, opens in new tab)`}</span>
          <ExternalLink aria-hidden />
        </a>
      </div>
      {isSaleWithCode(offer) && (
        <p className="offer-fact">
          Advertiser-listed code; check eligible items and final price at checkout.
        </p>
      )}
      {voucherCode && end && <p className="offer-fact">{end}</p>}
      {onQuickAdd && (
        <button
          type="button"
          className="offer-quick-add"
          aria-label={`Quick add ${name} to Christmas or your wishlist`}
          onClick={() => onQuickAdd(quickAddFromOffer(offer))}
        >
          <Plus aria-hidden /> Quick add
        </button>
      )}
      {(onMoreFromShop || terms || description) && (
        <footer>
          {onMoreFromShop && (
            <button type="button" onClick={() => onMoreFromShop(offer.advertiserId)}>
              <span>
                More deals from <span aria-hidden>this shop</span>
                <span className="sr-only">{retailer}</span>
              </span>
              <ArrowRight aria-hidden />
            </button>
          )}
          {(terms || description) && (
            <details>
              <summary>
                {terms ? 'Offer terms' : 'Offer details'}
                <ChevronDown aria-hidden />
              </summary>
              {description && <p>{description}</p>}
              {terms && <p>{terms}</p>}
            </details>
          )}
        </footer>
      )}
    </article>
  )
}

/**
 * Prefers the percentage that the offer itself states and otherwise takes one confirmed from the
 * offer. Null means no headline.
 */
function headlineOf(offer: AffiliateOffer) {
  const { discountPercent, upTo, voucherCode } = offer
  // A discount of 20 reads "20% off", or "Up to 20% off" where the offer sets it only as a limit.
  if (discountPercent !== null) return `${upTo ? 'Up to ' : ''}${discountPercent}% off`
  // Nothing is worked out for an offer with a code or an "up to", so such an offer has a headline
  // only if it states its percentage.
  const percent = voucherCode || upTo ? null : confirmedPercent(offer)
  if (percent === null) return null
  const label = referenceLabel(offer)
  // RRP keeps its capitals as an abbreviation, giving "25% off RRP"; other labels are put in lower
  // case to run on in the sentence.
  return `${percent}% off ${label === 'RRP' ? label : label.toLowerCase()}`
}

/** What the toy shop's promotions are about, as they come without a photo. */
const PROMOTION_ILLUSTRATION_LABELS: Record<string, string> = {
  '6617:4047547': 'Toy sale',
  '6617:4047563': 'LEGO toys',
  '6617:4047557': 'Toy clearance',
}

/**
 * A photo comes first, then a labelled illustration for the few promotions listed above, else no
 * picture. The illustration's label says that it is no photograph, so that nobody takes it for the
 * product.
 */
function Picture({ offer: { id, advertiserId, imageUrl }, name }: { offer: AffiliateOffer; name: string }) {
  if (imageUrl) {
    return (
      <GiftPhoto image={imageUrl} alt={`Photograph of ${name}`}>
        <Tag aria-hidden />
      </GiftPhoto>
    )
  }
  // The shop's id is part of the key, so the same offer id at another shop doesn't get this label.
  // Shop 6617 with offer 4047547 gives "Toy sale".
  const label = PROMOTION_ILLUSTRATION_LABELS[`${advertiserId}:${id}`]
  if (!label) return null
  return (
    <span
      role="img"
      aria-label={`${label} illustration, not a product photograph`}
      className="gift-photo offer-illustration"
    >
      <Tag aria-hidden />
      <strong>{label}</strong>
      Illustration
    </span>
  )
}

/**
 * True for a single promotion, and only while its code equals the one in the configuration; with
 * another code the note about eligible items disappears. Asking for a code first keeps a missing
 * code from matching a missing setting. Both ids are compared as strings.
 */
function isSaleWithCode({ advertiserId, id, voucherCode }: AffiliateOffer) {
  return (
    advertiserId === '6617' && id === '4047547' && !!voucherCode && voucherCode === publicConfig().toySaleCode
  )
}
