/*
 * Draws one saved gift or voucher as a list item with its picture, details and actions. Whether a
 * voucher has ended is worked out first, and that decides if the shop link, the code and the
 * notice appear. Removal goes back to the parent through onRemove, while copying a code is handled
 * here and answered with a toast.
 */
import { Copy, ExternalLink, Gift, Tag, Trash2 } from 'lucide-react'
import { publicConfig } from '~/app/core/configuration/public-config'
import { formatCurrency } from '~/app/core/money/format-currency'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { toast } from '~/app/ui/notices/toast'
import { isValidAffiliateLink } from '../shops/affiliate-link'
import { isFavouriteExpired } from './favourite-record'
import type { SavedFavourite } from './saved-favourite'
import './favourite-card.css'

interface FavouriteCardProps {
  favourite: SavedFavourite
  /** A favourite is being added or removed. */
  isBusy: boolean
  /**
   * Not called while isBusy is true. The button is only aria-disabled, so it still takes focus and
   * clicks, and its click handler does the blocking.
   */
  onRemove: () => void
}

export function FavouriteCard({ favourite, isBusy, onRemove }: FavouriteCardProps) {
  const { kind, title, retailer, affiliate_url, voucher_code } = favourite
  const isGift = kind === 'gift'
  // A gift does not count as ended, whatever its expires_at holds. An ended voucher loses its link
  // and its code but can still be removed.
  const hasEnded = !isGift && isFavouriteExpired(favourite)
  // The stored link is checked at render against the configured publisher id, so a favourite whose
  // link no longer passes stays listed without a way to the shop.
  const leadsToShop = !hasEnded && isValidAffiliateLink(affiliate_url, publicConfig().affiliatePublisherId)
  return (
    <li data-ended={hasEnded}>
      <GiftPhoto image={favourite.image_url}>{isGift ? <Gift aria-hidden /> : <Tag aria-hidden />}</GiftPhoto>
      <div>
        <p className="favourite-detail">
          {isGift ? 'Gift' : 'Voucher'} · {retailer}
        </p>
        <h2>{title}</h2>
        {isGift && favourite.price_gbp !== null && (
          <p className="font-bold">{formatCurrency(favourite.price_gbp)}</p>
        )}
        {hasEnded && <p className="favourite-detail">This promotion has ended.</p>}
        {!isGift && !hasEnded && voucher_code && <VoucherCode code={voucher_code} />}
        <div className="favourite-actions">
          {leadsToShop && (
            <a href={affiliate_url} target="_blank" rel="sponsored noopener noreferrer">
              View at shop
              <ExternalLink aria-hidden />
            </a>
          )}
          <button
            type="button"
            aria-label={`Remove ${title} from favourites`}
            aria-disabled={isBusy}
            onClick={() => isBusy || onRemove()}
          >
            <Trash2 aria-hidden />
            Remove
          </button>
        </div>
      </div>
    </li>
  )
}

const VoucherCode = ({ code }: { code: string }) => (
  <p className="favourite-code">
    <code>{code}</code>
    <button type="button" aria-label={`Copy code ${code}`} onClick={() => copyVoucherCode(code)}>
      <Copy aria-hidden />
      Copy
    </button>
  </p>
)

async function copyVoucherCode(code: string) {
  try {
    // A browser without a clipboard object throws here and a refused permission rejects; both land
    // in the catch, which points to the code still visible on the card.
    await navigator.clipboard.writeText(code)
    toast.success('Voucher code copied')
  } catch {
    toast.error('Copy unavailable. You can select the code instead.')
  }
}
