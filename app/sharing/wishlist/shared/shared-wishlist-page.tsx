import { useQuery } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { SharedPageFrame } from '../../shared-page-frame'
import { sharedWishlistQuery } from '../shared-wishlist'
import { SharedWishlistView } from './shared-wishlist-view'
import { SharedWishlistsLink } from './shared-wishlists-link'
import { useInstallPrompt } from './use-install-prompt'

/** Somebody else's wishlist, for an account that they invited. */
export function SharedWishlistPage() {
  const { ownerUserId } = useParams({ from: '/shared-wishlist/$ownerUserId' })
  const { loading, isPermanent } = useAuth()
  const { data, isError, isPaused, isFetching, refetch } = useQuery(
    sharedWishlistQuery(ownerUserId, isPermanent),
  )
  // From the start: browsers offer it once, soon after the page has loaded.
  const install = useInstallPrompt()

  if (!loading && !isPermanent) {
    return (
      <Message title="Sign in to view this saved wishlist">
        <p>Shared wishlists are available only to the registered account that redeemed the invitation.</p>
        <Button asChild>
          <Link to="/login">Sign in</Link>
        </Button>
      </Message>
    )
  }
  if (data?.ok) {
    return (
      <SharedPageFrame wide>
        <SharedWishlistView ownerUserId={ownerUserId} wishlist={data} install={install} />
      </SharedPageFrame>
    )
  }
  if (data) {
    return (
      <Message title="This wishlist isn’t available to this account">
        <p>{data.error || 'The share may have been removed or opened with a different account.'}</p>
        <SharedWishlistsLink>My shared wishlists</SharedWishlistsLink>
      </Message>
    )
  }
  if (isError || isPaused) {
    return (
      <Message title="This wishlist couldn't load">
        <p>Check your connection and try again. Your saved access has not been changed.</p>
        <Button busy={isFetching && 'Trying again…'} onClick={() => refetch()}>
          Try again
        </Button>
        <SharedWishlistsLink>My shared wishlists</SharedWishlistsLink>
      </Message>
    )
  }
  return (
    <SharedPageFrame wide>
      <Loading label="Loading shared wishlist">
        <Skeleton className="h-40" />
        {!loading && <Skeleton className="h-60" />}
      </Loading>
    </SharedPageFrame>
  )
}

function Message({ title, children }: { title: string; children: ReactNode }) {
  return (
    <SharedPageFrame>
      <div role="alert" className="grid justify-items-start gap-3">
        <h1 className="font-display text-page">{title}</h1>
        {children}
      </div>
    </SharedPageFrame>
  )
}
