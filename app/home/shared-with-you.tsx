import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { Heart } from 'lucide-react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { usePageExists } from '~/app/core/routes/page-exists'
import { countOf } from '~/app/core/text/count-of'
import { sharedWishlistsQuery, sharedWishlistTitle } from '~/app/sharing/wishlist/shared-wishlist'
import { Button } from '~/app/ui/button'
import { LinkRow } from '~/app/ui/page/link-row'
import { Section } from '~/app/ui/page/section'

/** What others shared last, and the way to all of it. Nothing is shared with guests. */
export function SharedWithYou() {
  const pageExists = usePageExists()
  const isPermanent = isPermanentUser(useSignedInUser())
  const { data: wishlists = [] } = useQuery(sharedWishlistsQuery(isPermanent))
  if (wishlists.length === 0) return null
  return (
    <Section
      title="Shared with you"
      controls={
        pageExists('/shared-wishlists') && (
          <Button asChild variant="ghost">
            <Link to="/shared-wishlists">View all shared</Link>
          </Button>
        )
      }
    >
      <ul aria-label="Shared with you preview" className="link-rows">
        {wishlists.slice(0, 3).map(({ ownerUserId, ownerLabel, itemCount }) => (
          <li key={ownerUserId}>
            <Link to="/shared-wishlist/$ownerUserId" params={{ ownerUserId }} className="link-row">
              <LinkRow icon={<Heart />} title={sharedWishlistTitle(ownerLabel)}>
                {countOf(itemCount, 'item')} · read-only
              </LinkRow>
            </Link>
          </li>
        ))}
      </ul>
    </Section>
  )
}
