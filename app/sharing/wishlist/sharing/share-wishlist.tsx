/*
 * Puts two buttons side by side, one for an explanation of sharing and one for sharing itself, and
 * each passes its open state to a sheet of its own. Both sheets come from dynamic imports, which
 * keeps their code out of what these buttons load.
 */
import { Info } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { OpenedBy } from '~/app/ui/overlays/opened-by'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { ShareButton } from '../../access/share-button'

const WishlistSharingHelpSheet = openedLater(
  async () => (await import('./wishlist-sharing-help-sheet')).WishlistSharingHelpSheet,
)

const WishlistShareSheet = openedLater(
  async () => (await import('./wishlist-share-sheet')).WishlistShareSheet,
)

/** The two buttons with which sharing the wishlist begins. */
export const ShareWishlist = () => (
  <>
    <OpenedBy
      trigger={
        <Button variant="ghost" size="sm">
          <Info />
          How sharing works
        </Button>
      }
    >
      {(state) => <WishlistSharingHelpSheet {...state} />}
    </OpenedBy>
    <ShareButton>{(state) => <WishlistShareSheet {...state} />}</ShareButton>
  </>
)
