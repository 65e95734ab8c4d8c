/*
 * Lays out a loaded shared wishlist: the owner's header, a promise of privacy, then a card for
 * each wish or a notice that there are none, and last the offer to install and a link to the other
 * lists. The view fetches no wishlist itself; it gets one from its parent and passes the owner's
 * id and the viewer's people down to the cards.
 */
import { Gift, ShieldCheck } from 'lucide-react'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { useMyPeople } from '~/app/planning/people/use-my-people'
import { EmptyState } from '~/app/ui/notices/empty-state'
import '~/app/planning/people/person-hero.css'
import { type SharedPersonalWishlist, UNNAMED_OWNER } from '../shared-wishlist'
import { InstallAppCard } from './install-app-card'
import { SharedWishCard } from './shared-wish-card'
import { SharedWishlistsLink } from './shared-wishlists-link'
import type { InstallPrompt } from './use-install-prompt'
import './shared-wishlist.css'

interface SharedWishlistViewProps {
  ownerUserId: string
  wishlist: SharedPersonalWishlist
  /**
   * Handed in rather than started here, because this view is mounted only once there is a
   * wishlist, and the browser's offer may have come and gone by then.
   */
  install: InstallPrompt
}

export function SharedWishlistView({ ownerUserId, wishlist, install }: SharedWishlistViewProps) {
  // A wishlist without items is treated like one with an empty list, so both end in the notice
  // below.
  const { ownerLabel, items = [] } = wishlist
  // Read once for the whole list and shared by the cards, which need it when a wish is bought for
  // somebody.
  const people = useMyPeople()
  return (
    <>
      <Owner id={ownerUserId} name={ownerLabel === UNNAMED_OWNER ? '' : ownerLabel} />
      <p className="quiet-promise">
        <ShieldCheck />
        Their recipients, household, spending, account details and other app pages remain private. If you buy
        something, your purchase is hidden from the wishlist owner and from your own household co-planners.
      </p>
      {items.length === 0 ? (
        <EmptyState missing="gifts" title="This wishlist is looking a little empty!">
          <p>The owner can save gift ideas to their wishlist at any time.</p>
        </EmptyState>
      ) : (
        <ul className="square-gifts">
          {items.map((item) => (
            <li key={item.id}>
              <SharedWishCard ownerUserId={ownerUserId} item={item} people={people} />
            </li>
          ))}
        </ul>
      )}
      <InstallAppCard install={install} />
      <SharedWishlistsLink>View my saved shared wishlists</SharedWishlistsLink>
    </>
  )
}

/** Their tag hangs from the bow. */
function Owner({ id, name }: { id: string; name: string | undefined }) {
  // An empty or undefined name gives the gift icon and the plain title, which is why the
  // placeholder label is turned into an empty string above.
  return (
    <header className="wishlist-owner" data-person-hero data-person-colour="powder-blue">
      <span className="tag-string" />
      {name ? (
        <PersonAvatar size="large" room={{ id, name, card_colour: 'powder-blue', inspiration_image: null }} />
      ) : (
        <span data-person-avatar="large">
          <Gift />
        </span>
      )}
      <div>
        <p className="text-eyebrow uppercase">Shared with you</p>
        <h1 className="font-display text-planner">
          {name ? `${name}’s Personal Wishlist` : 'Personal Wishlist'}
        </h1>
      </div>
      <p>Read-only. You can see this wishlist and nothing else from the person who shared it.</p>
    </header>
  )
}
