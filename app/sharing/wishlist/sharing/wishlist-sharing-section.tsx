/*
 * Offers the sharing buttons under a heading of their own, to permanent accounts only.
 */
import { useAuth } from '~/app/auth/use-auth'
import { ShareWishlist } from './share-wishlist'
import './sharing.css'

/** Stands below the wishlist, for those who have scrolled past its tools. */
export function WishlistSharingSection() {
  const { loading, isPermanent } = useAuth()
  // Renders nothing while the account is still loading, so that the section doesn't appear for a
  // guest and then vanish.
  if (loading || !isPermanent) return null
  return (
    <section data-wishlist-sharing-section aria-labelledby="share-your-wishlist" className="wishlist-sharing">
      <p className="text-eyebrow uppercase text-muted-foreground">Private sharing</p>
      <h2 id="share-your-wishlist" className="font-display text-section">
        Share your wishlist
      </h2>
      <div>
        <ShareWishlist />
      </div>
    </section>
  )
}
