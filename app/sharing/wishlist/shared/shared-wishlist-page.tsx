import { useQuery } from '@tanstack/react-query'
import { useParams } from '@tanstack/react-router'
import { useAuth } from '~/app/auth/use-auth'
import { SharedPage } from '../../shared-page'
import { sharedWishlistQuery } from '../shared-wishlist'
import { SharedWishlistView } from './shared-wishlist-view'
import { SharedWishlistsLink } from './shared-wishlists-link'
import { useInstallPrompt } from './use-install-prompt'

/** Somebody else's wishlist, for an account that they invited. */
export function SharedWishlistPage() {
  const { ownerUserId } = useParams({ from: '/shared-wishlist/$ownerUserId' })
  const { isPermanent } = useAuth()
  const query = useQuery(sharedWishlistQuery(ownerUserId, isPermanent))
  // From the start: browsers offer it once, soon after the page has loaded.
  const install = useInstallPrompt()
  return (
    <SharedPage
      shared="wishlist"
      query={query}
      answer={query.data}
      elsewhere={<SharedWishlistsLink>My shared wishlists</SharedWishlistsLink>}
    >
      {(wishlist) => <SharedWishlistView ownerUserId={ownerUserId} wishlist={wishlist} install={install} />}
    </SharedPage>
  )
}
