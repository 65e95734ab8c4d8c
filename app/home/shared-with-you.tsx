/*
 * Previews the latest shares from other people, wishlists and occasions mixed in one list. Both
 * kinds are mapped to a common row shape, given the time they were granted, sorted newest first
 * and cut to three, with a link to the full list. The section is absent while there is nothing to
 * show.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { sharedOccasionsQuery } from '~/app/sharing/occasion/shared-occasion'
import { sharedWishlistsQuery } from '~/app/sharing/wishlist/shared-wishlist'
import { acceptedOccasion, acceptedWishlist } from '~/app/sharing/with-me/accepted-share'
import { Button } from '~/app/ui/button'
import { LinkRow } from '~/app/ui/page/link-row'
import { Section } from '~/app/ui/page/section'

/** The wishlists and occasions that others shared last, and the way to all of them. Nothing is shared with guests. */
export function SharedWithYou() {
  const isPermanent = isPermanentUser(useSignedInUser())
  // The empty default covers loading and failure, so one kind can already be listed while the
  // other is still missing.
  const { data: wishlists = [] } = useQuery(sharedWishlistsQuery(isPermanent))
  const { data: occasions = [] } = useQuery(sharedOccasionsQuery(isPermanent))
  // Taken from the current local date, so occasions drop out by the user's own calendar day.
  const today = localDateString(useCurrentLocalDate())
  // Occasions without a date stay, and so does one that falls on today; only earlier ones are left
  // out. `since` exists for the sort, which compares the values directly and puts the greater one
  // first. With five shares left, the three granted last are shown.
  const shares = [
    ...wishlists.map((wishlist) => ({ ...acceptedWishlist(wishlist), since: wishlist.grantedAt })),
    ...occasions
      .filter(({ occasionDate }) => !occasionDate || occasionDate >= today)
      .map((occasion) => ({ ...acceptedOccasion(occasion), since: occasion.grantedAt })),
  ].sort((one, other) => (one.since < other.since ? 1 : one.since > other.since ? -1 : 0))
  if (shares.length === 0) return null
  return (
    <Section
      title="Shared with you"
      controls={
        <Button asChild variant="ghost" className="-mr-4">
          <Link to="/shared-wishlists">View all shared</Link>
        </Button>
      }
    >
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
    </Section>
  )
}
