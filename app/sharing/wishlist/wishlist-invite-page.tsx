/*
 * Shows an invitation to a wishlist, with what it reveals and how long it lasts. The token from
 * the address goes to ViewingInvitationPage together with the calls that inspect and redeem it and
 * the function that stores it as pending.
 */
import { useParams } from '@tanstack/react-router'
import { CalendarClock, Gift } from 'lucide-react'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { storePendingWishlistInvite } from '../invitations/pending-invitations'
import { ViewingInvitationPage } from '../invitations/viewing-invitation-page'

/**
 * A dynamic import, so the module is fetched when the invitation is first inspected or redeemed.
 */
const server = () => import('./wishlist-sharing.functions')

/** Where the link to somebody's wishlist leads. */
export function WishlistInvitePage() {
  const { token } = useParams({ from: '/wishlist-invite/$token' })
  const data = { token }
  return (
    <ViewingInvitationPage
      token={token}
      inspect={async () => (await server()).inspectPersonalWishlistInvite({ data })}
      redeem={async () => {
        const { ownerUserId, ...outcome } = await (await server()).redeemPersonalWishlistInvite({ data })
        // The owner's id is turned into the path to go to: u1 gives /shared-wishlist/u1. Without
        // an owner no path is built, and the rest of the outcome is passed on as it came.
        return { ...outcome, path: ownerUserId && `/shared-wishlist/${ownerUserId}` }
      }}
      opening="Opening the shared wishlist…"
      keep={storePendingWishlistInvite}
    >
      <h1 className="font-display text-page">A Personal Wishlist was shared with you</h1>
      <p>
        Sign in or create a registered Tovera account before the wishlist can be revealed. Guest accounts
        cannot open shared wishlists.
      </p>
      <ul className="promises">
        <li>
          <Gift />
          This invitation shares the sender’s Personal Wishlist only. It does not reveal their Home,
          recipients, household, spending, account settings or any other page.
        </li>
        <li>
          <CalendarClock />
          The link can be redeemed by one account only and expires {invitationLifetime.other} after creation
          if unused.
        </li>
      </ul>
    </ViewingInvitationPage>
  )
}
