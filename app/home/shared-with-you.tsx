import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { sharedOccasionsQuery } from '~/app/sharing/occasion/shared-occasion'
import { planCollaborationsQuery } from '~/app/sharing/plans/shared-plan'
import { SharedPlansPreview } from '~/app/sharing/plans/shared-plans-preview'
import { sharedWishlistsQuery } from '~/app/sharing/wishlist/shared-wishlist'
import { acceptedOccasion, acceptedWishlist } from '~/app/sharing/with-me/accepted-share'
import { Button } from '~/app/ui/button'
import { LinkRow } from '~/app/ui/page/link-row'
import { Section } from '~/app/ui/page/section'

/** What others shared last and is still to come, and the way to all of it. Nothing is shared with guests. */
export function SharedWithYou() {
  const isPermanent = isPermanentUser(useSignedInUser())
  const { data: wishlists = [] } = useQuery(sharedWishlistsQuery(isPermanent))
  const { data: occasions = [] } = useQuery(sharedOccasionsQuery(isPermanent))
  const { data: plans = [] } = useQuery(planCollaborationsQuery(isPermanent))
  const today = localDateString(useCurrentLocalDate())
  const shares = [
    ...wishlists.map((wishlist) => ({ ...acceptedWishlist(wishlist), since: wishlist.grantedAt })),
    ...occasions
      .filter(({ occasionDate }) => !occasionDate || occasionDate >= today)
      .map((occasion) => ({ ...acceptedOccasion(occasion), since: occasion.grantedAt })),
  ].sort((one, other) => (one.since < other.since ? 1 : one.since > other.since ? -1 : 0))
  if (shares.length === 0 && plans.length === 0) return null
  return (
    <Section
      title="Shared with you"
      controls={
        <Button asChild variant="ghost" className="-mr-4">
          <Link to="/shared-wishlists">View all shared</Link>
        </Button>
      }
    >
      {plans.length > 0 && <SharedPlansPreview plans={plans} />}
      {shares.length > 0 && (
        <ul aria-label="Shared with you preview" className="link-rows">
          {shares.slice(0, 3).map(({ id, link, icon, title, detail }) => (
            <li key={id}>
              <Link {...link} className="link-row">
                <LinkRow icon={icon} title={title}>
                  {detail}
                </LinkRow>
              </Link>
            </li>
          ))}
        </ul>
      )}
    </Section>
  )
}
