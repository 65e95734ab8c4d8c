/*
 * Shows what other people share with the signed-in account, or asks a guest to register. The page
 * waits for the account first, and mounts the lists only for a permanent one, so a guest sets off
 * none of their queries. The three lists load independently and are turned into common rows, which
 * means that one can appear while another is still loading or has failed. A single leaving state
 * runs through all the sections.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Skeleton } from '~/app/ui/skeleton'
import { sharedOccasionsQuery } from '../occasion/shared-occasion'
import { planCollaborationsQuery } from '../plans/shared-plan'
import { sharedWishlistsQuery } from '../wishlist/shared-wishlist'
import { acceptedOccasion, acceptedPlan, acceptedWishlist } from './accepted-share'
import { AcceptedShares } from './accepted-shares'
import { useLeaving } from './use-leaving'

/** All that others share with this account, and the way out of each. */
export function SharedWithMePage() {
  const { loading, isPermanent } = useAuth()
  // Until the account is known, isPermanent can't be relied on, and going on would risk showing
  // the registration prompt to someone who already has an account.
  if (loading) {
    return (
      <Loading label="Loading shared plans">
        <Skeleton className="h-40" />
      </Loading>
    )
  }
  return (
    <>
      <PageBar back={<BackLink to="/all-plans">All Plans</BackLink>} />
      <PageTitle eyebrow="Accepted shares" title="Shared with Me">
        Plans and wishlists that other people have privately shared with your account. Shared access stays
        separate from your own plans and can be removed at any time.
      </PageTitle>
      {isPermanent ? <Shares /> : <AccountNeeded />}
    </>
  )
}

/**
 * Takes the place of the lists for guests, and says that guest planning goes on without an
 * account.
 */
function AccountNeeded() {
  return (
    <EmptyState missing="gifts" title="Create an account to save shared plans">
      <p>
        Guest planning still works normally. A free account is only needed to redeem a private invitation and
        keep that access across devices.
      </p>
      <Button asChild>
        <Link to="/register">Create a free account</Link>
      </Button>
    </EmptyState>
  )
}

function Shares() {
  const plans = useQuery(planCollaborationsQuery())
  const occasions = useQuery(sharedOccasionsQuery())
  const wishlists = useQuery(sharedWishlistsQuery())
  // Called once for all three sections, so that while one share is being left the remove buttons
  // in the other sections are disabled too.
  const leaving = useLeaving()
  // The loading, failed and empty states below are worked out over this array. A fourth kind of
  // share has to be added here as well as drawn, or its failure would go untold.
  const lists = [plans, occasions, wishlists]
  // A query that starts offline is paused: it has no data and no error, and isLoading is false
  // because nothing is being fetched. Without the second half the page would then show neither
  // skeleton, alert nor rows. The empty state can't step in, as it needs all three lists to have
  // succeeded. When only a refetch fails, the earlier data is kept, so rows can stand below the
  // alert.
  const hasFailed = lists.some(({ isError, isPending, isPaused }) => isError || (isPending && isPaused))
  return (
    <>
      {lists.some(({ isLoading }) => isLoading) && (
        <Loading label="Loading shared plans">
          <Skeleton className="h-16" />
          <Skeleton className="h-16" />
        </Loading>
      )}
      {hasFailed && (
        <div role="alert" className="grid justify-items-start gap-2">
          <h2 className="font-display text-section">Your shared plans couldn't load</h2>
          <p>Check your connection and try again. Your saved access has not been removed.</p>
          <Button
            variant="outline"
            busy={lists.some(({ isFetching }) => isFetching) && 'Trying again…'}
            onClick={() => lists.forEach(({ refetch }) => void refetch())}
          >
            Try again
          </Button>
        </div>
      )}
      {lists.every(({ isSuccess, data }) => isSuccess && data.length === 0) && (
        <EmptyState missing="gifts" title="Nothing shared with you yet">
          <p>
            When you redeem a private wishlist or occasion invitation, the accepted share will appear here.
          </p>
        </EmptyState>
      )}
      <AcceptedShares title="Plans" shares={plans.data?.map(acceptedPlan) ?? []} {...leaving} />
      <AcceptedShares
        title="Occasions"
        viewOnly
        shares={occasions.data?.map(acceptedOccasion) ?? []}
        {...leaving}
      />
      <AcceptedShares
        title="Wishlists"
        viewOnly
        shares={wishlists.data?.map(acceptedWishlist) ?? []}
        {...leaving}
      />
    </>
  )
}
