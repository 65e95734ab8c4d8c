/*
 * Confirms a saved gift or wish and offers the ways on from there. The heading takes the focus as
 * it appears, so a screen reader starts with the news. A link back to the shop shows only if the
 * capture had one; otherwise the helper line says how to carry on.
 */
import { Link } from '@tanstack/react-router'
import { CircleCheck, ShoppingBag } from 'lucide-react'
import { Button } from '~/app/ui/button'
import type { SavedCapture } from './use-save-quick-capture'

/** For somebody who is in the middle of shopping: the way back there, or on in Tovera. */
export function SavedScreen({ name, itemId, isWish, shoppingLink }: SavedCapture) {
  // A missing itemId is checked first, because the gift page needs one in its address. The
  // tabIndex of -1 lets code focus the heading without making it a stop for the Tab key.
  return (
    <section aria-labelledby="captured" className="captured">
      <CircleCheck />
      <h1 id="captured" tabIndex={-1} ref={takeFocus} className="font-display text-planner">
        {isWish ? 'Added to My Wishlist' : 'Added to Tovera'}
      </h1>
      <p className="font-bold">{name} saved.</p>
      <p>What would you like to do next?</p>
      {shoppingLink && (
        <Button asChild size="lg">
          <a href={shoppingLink} target="_blank" rel="noopener noreferrer">
            <ShoppingBag />
            Return to shopping
          </a>
        </Button>
      )}
      <p className="helper-line">
        {shoppingLink
          ? 'Opens the product in your browser, not necessarily in the shopping app.'
          : 'No shop link came with this item. Switch back to your shopping app to carry on.'}
      </p>
      <Button asChild size="lg" variant="outline">
        {itemId === null ? (
          <Link to="/all-plans">Stay in Tovera</Link>
        ) : isWish ? (
          <Link to="/wishlist">Stay in Tovera</Link>
        ) : (
          <Link to="/gift/$itemId" params={{ itemId }}>
            Stay in Tovera
          </Link>
        )}
      </Button>
    </section>
  )
}

/** The button that had it is gone. */
const takeFocus = (heading: HTMLElement | null) => heading?.focus()
