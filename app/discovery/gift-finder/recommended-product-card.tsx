/*
 * Draws one product as a list item with two links to the shop, two buttons to save it and, where
 * allowed, one to dismiss it. It keeps no state: whether the product is saved or being saved is
 * read from found, and presses go out through saveProduct, onNotApplicable and onOpen. The links
 * lead to product.url, while destinationUrl is what identifies the product among the saved ones.
 */
import { Check, ExternalLink, Gift, Plus, X } from 'lucide-react'
import { formatCurrency } from '~/app/core/money/format-currency'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import type { RecommendationProduct } from '../products/recommendation-product'
import type { useFoundGifts } from './use-found-gifts'
import '../browsing/product-card.css'

interface RecommendedProductCardProps {
  product: RecommendationProduct
  /** Nobody may be chosen yet; then it can only be looked at. */
  personName?: string
  why: string
  found: ReturnType<typeof useFoundGifts>
  /**
   * Without this, or without a person's name, the button to dismiss isn't drawn.
   */
  onNotApplicable?: (product: RecommendationProduct) => void
  onOpen: (product: RecommendationProduct) => void
}

export function RecommendedProductCard({
  product,
  personName,
  why,
  found,
  onNotApplicable,
  onOpen,
}: RecommendedProductCardProps) {
  const { title, retailer, price, destinationUrl, isAffiliate, historicalSaving } = product
  // The savingKey joins destinationUrl and the chosen status with a colon, so only the pressed
  // button shows "Saving…". Any key at all, even another product's, marks the save buttons of this
  // card as disabled.
  const { saved, savingKey, saveProduct } = found
  // Looked up by the link alone, so a product saved as an idea also counts as saved for the To Buy
  // button, and the other way round.
  const isSaved = saved.links.has(destinationUrl)
  // Disabled for good, they would lose the focus.
  const cannotSave = !personName || !!savingKey || isSaved
  // Spread over the photo link and the text link, so both open and report alike. The new tab gets
  // no handle on this page through noopener, and "sponsored" marks a paid link for search engines.
  const shop = {
    target: '_blank',
    rel: isAffiliate ? 'sponsored noopener noreferrer' : 'noopener noreferrer',
    // The default isn't prevented, so the shop opens as well.
    onClick: () => onOpen(product),
  }
  // The button to dismiss acts only while detail is below 2. A first click has 1 and a key press
  // 0, so both work, while the second click of a double one has 2 and is ignored.
  return (
    <li className="product recommended-product">
      <a href={product.url} {...shop} aria-label={`View ${title} at ${retailer}`}>
        <GiftPhoto image={product.image || null} alt={title}>
          <Gift aria-hidden />
        </GiftPhoto>
      </a>
      {personName && onNotApplicable && (
        <Button
          variant="ghost"
          size="icon"
          title={`Not applicable for ${personName}`}
          aria-label={`Not applicable for ${personName}: ${title}`}
          // The next product slides under a second press.
          onClick={({ detail }) => detail < 2 && onNotApplicable(product)}
        >
          <X />
        </Button>
      )}
      <h3>{title}</h3>
      <p className="product-detail">
        {isAffiliate && <Badge variant="outline">Ad</Badge>} {retailer}&nbsp;·{' '}
        <strong>{formatCurrency(price)}</strong>
      </p>
      {historicalSaving && <Saving {...historicalSaving} />}
      <p className="product-detail">Why: {why}</p>
      <div className="product-end">
        <div className="recommended-product-saving">
          <Button
            variant="secondary"
            aria-disabled={cannotSave}
            busy={savingKey === `${destinationUrl}:inspiration` && 'Saving…'}
            onClick={() => void saveProduct(product, 'inspiration')}
          >
            {isSaved ? <Check /> : <Plus />}
            {isSaved ? 'Saved' : 'Save idea'}
            <span className="sr-only">: {title}</span>
          </Button>
          <Button
            variant="outline"
            aria-disabled={cannotSave}
            busy={savingKey === `${destinationUrl}:need_to_get` && 'Saving…'}
            onClick={() => void saveProduct(product, 'need_to_get')}
          >
            To Buy
            <span className="sr-only">: {title}</span>
          </Button>
        </div>
        <a href={product.url} {...shop}>
          View at {retailer}
          <ExternalLink aria-hidden />
        </a>
      </div>
    </li>
  )
}

/**
 * The figures are shown as they come and nothing is worked out again here. The percentage is
 * rounded to a whole number, so 12.6 reads as 13%.
 */
const Saving = ({
  percentBelowPrevious,
  previousObservedPrice,
  savedComparedWithPrevious,
}: NonNullable<RecommendationProduct['historicalSaving']>) => (
  <p className="recommended-product-price-drop">
    <strong>{percentBelowPrevious.toFixed(0)}% below a previous observed price</strong>
    <br />
    Previously seen at <s>{formatCurrency(previousObservedPrice)}</s> ·{' '}
    {formatCurrency(savedComparedWithPrevious)} lower
  </p>
)
