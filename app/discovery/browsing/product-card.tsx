/*
 * Draws one catalogue product as a list item: its picture, a heart, the price, why it stands out,
 * and ways to keep it or open it at the shop. The card holds no state of its own: the favourites
 * and the callbacks come in as props, and those props also decide which buttons appear. That way
 * the same card serves lists with and without saving.
 */
import { Check, ExternalLink, Gift, Plus, TrendingDown } from 'lucide-react'
import { formatCurrency } from '~/app/core/money/format-currency'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { Button } from '~/app/ui/button'
import type { CatalogueGift } from '../catalogue/catalogue-gift'
import { FavouriteHeartButton } from '../favourites/favourite-heart-button'
import { favouriteFromGift } from '../favourites/favourite-record'
import type { useSavedFavourites } from '../favourites/use-saved-favourites'
import { type QuickAddRecord, quickAddFromGift } from '../quick-add/quick-add-record'
import './product-card.css'

/** What can be done with a product besides keeping it as a favourite. */
export interface ProductActions {
  /** "Save idea" and "Add to To Buy" on each product. */
  showSaveActions?: boolean
  /**
   * Gets 'inspiration' from "Save idea" and 'need_to_get' from "Add to To Buy". Without it both
   * buttons are still drawn, but marked as disabled.
   */
  onSaveGift?: (gift: CatalogueGift, status: 'inspiration' | 'need_to_get') => void
  /** The links of products that were saved already. */
  savedGiftUrls?: ReadonlySet<string>
  /** Names what is being saved right now. */
  savingKey?: string
  /**
   * Receives a record made from the gift, not the gift itself. Without it the button isn't drawn.
   */
  onQuickAdd?: (record: QuickAddRecord) => void
}

interface ProductCardProps extends ProductActions {
  gift: CatalogueGift
  /**
   * Its pendingKey disables the heart whichever product is being changed, not just for this one.
   */
  favourites: ReturnType<typeof useSavedFavourites>
}

/** What a shop sells, before it is anybody's gift. */
export function ProductCard({ gift, favourites, onQuickAdd, showSaveActions, ...saving }: ProductCardProps) {
  const { title, retailer } = gift
  // Made once for both the question and the toggle, so that the heart shows the state of the very
  // record it changes.
  const favourite = favouriteFromGift(gift)
  return (
    <li data-tov-gift-product className="product">
      <GiftPhoto image={gift.image || null}>
        <Gift aria-hidden />
      </GiftPhoto>
      <FavouriteHeartButton
        itemName={title}
        saved={favourites.isSaved(favourite)}
        disabled={!favourites.ready || favourites.pendingKey !== null}
        onToggle={() => favourites.toggle(favourite)}
      />
      <p className="product-detail">{gift.category}</p>
      <h3>{title}</h3>
      <p className="product-detail">{retailer}</p>
      <p className="product-price">{formatCurrency(gift.price)}</p>
      <Reason gift={gift} />
      <div className="product-end">
        {showSaveActions && <SaveActions gift={gift} {...saving} />}
        {onQuickAdd && (
          <Button
            variant="secondary"
            aria-label={`Quick add ${title} to Christmas or Wishlist`}
            onClick={() => onQuickAdd(quickAddFromGift(gift))}
          >
            <Plus />
            Quick add
          </Button>
        )}
        <p className="product-detail">Ad · affiliate link</p>
        <a
          href={gift.url}
          target="_blank"
          rel="sponsored noopener noreferrer"
          aria-label={`View at retailer: ${title} at ${retailer} (opens retailer)`}
        >
          View at retailer
          <ExternalLink aria-hidden />
        </a>
      </div>
    </li>
  )
}

/**
 * Puts the rank reason into words. 'Gift idea' is what a product gets when nothing more particular
 * is known, so it has no line.
 */
function Reason({ gift: { rankReason, verifiedPriceDropPercent } }: { gift: CatalogueGift }) {
  if (rankReason === 'Gift idea') return null
  if (rankReason !== 'Verified price drop') {
    return (
      <p className="product-reason">{rankReason === 'Saved by shoppers' ? 'Saved on Tovera' : rankReason}</p>
    )
  }
  // The figure is optional in the type, and the sentence can't be written without it.
  if (verifiedPriceDropPercent === undefined) return null
  return (
    <p className="product-reason">
      <TrendingDown aria-hidden />
      Price down {verifiedPriceDropPercent}% since an earlier recorded price
    </p>
  )
}

function SaveActions({
  gift,
  onSaveGift,
  savedGiftUrls,
  savingKey,
}: ProductActions & { gift: CatalogueGift }) {
  // Compared by the whole link; without a set, nothing counts as saved.
  const isSaved = !!savedGiftUrls?.has(gift.url)
  // Disabled for good, they would lose the focus.
  const cannotSave = !onSaveGift || !!savingKey || isSaved
  // aria-disabled only announces the state and the press still arrives, so it is stopped here. A
  // savingKey of any product blocks it too. When cannotSave is false, TypeScript also knows that
  // onSaveGift exists.
  const save = (status: 'inspiration' | 'need_to_get') => cannotSave || onSaveGift(gift, status)
  return (
    <>
      <Button
        variant="secondary"
        aria-label={`Save ${gift.title} as an idea`}
        aria-disabled={cannotSave}
        onClick={() => save('inspiration')}
      >
        {isSaved ? <Check /> : <Plus />}
        {isSaved ? 'Saved' : 'Save idea'}
      </Button>
      <Button
        variant="outline"
        aria-label={`Add ${gift.title} to To Buy`}
        aria-disabled={cannotSave}
        onClick={() => save('need_to_get')}
      >
        Add to To Buy
      </Button>
    </>
  )
}
