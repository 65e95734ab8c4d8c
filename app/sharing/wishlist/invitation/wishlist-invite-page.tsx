/*
 * Leads somebody from an invitation link to the shared wishlist, or tells why it can't. The hook
 * inspects the token and, for a permanent account, redeems it without a click; this page turns its
 * state into a screen. Somebody without such an account gets the welcome with the ways to sign in,
 * but only if the inspection calls the invitation valid.
 */
import { useParams } from '@tanstack/react-router'
import { CalendarClock, Gift } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { AccountButtons, Unopened, Waiting } from '../../invitations/invitation-parts'
import { storePendingWishlistInvite } from '../../invitations/pending-invitations'
import { SharedPageFrame } from '../../shared-page-frame'
import { useWishlistInvitation } from './use-wishlist-invitation'

/** Where the link to somebody's wishlist leads. */
export function WishlistInvitePage() {
  const { token } = useParams({ from: '/wishlist-invite/$token' })
  // The key starts afresh for another token. Without it, the hook would keep the failure of the
  // last token and its mark that redeeming was tried, and so never redeem the new one by itself.
  return (
    <SharedPageFrame>
      <Invitation key={token} token={token} />
    </SharedPageFrame>
  )
}

function Invitation({ token }: { token: string }) {
  const { isChecking, isPermanent, invitation, checkAgain, failure, redeem } = useWishlistInvitation(token)
  // Also true during a repeated inspection, so "Try again" and "Check again" come back to this
  // screen.
  if (isChecking) return <Waiting title="Checking your invitation…" />
  // The inspection's result is passed over for a permanent account: it may say "used" because this
  // very account redeemed the invitation before. Only redeeming tells whether the wishlist opens.
  if (isPermanent) {
    // No failure means that redeeming is about to start, is under way or has succeeded and the
    // browser is leaving. Trying again clears the failure, which leads back here.
    if (!failure) {
      return (
        <Waiting title="Opening the shared wishlist…">
          The invitation is being secured to your account now.
        </Waiting>
      )
    }
    return (
      <Unopened title="This invitation can’t be opened" action={<TryAgain onTry={redeem} />}>
        {failure}
      </Unopened>
    )
  }
  // The inspection itself failed, which says nothing about the invitation, so it is kept apart
  // from an invalid one.
  if (!invitation) {
    return (
      <Unopened title="We couldn't check this invitation" action={<TryAgain onTry={checkAgain} />}>
        Check your connection and try again. A temporary loading problem does not use or cancel the
        invitation.
      </Unopened>
    )
  }
  if (invitation.status !== 'valid') {
    // Expired and used are final, so they get no button: the expression is then false, which
    // renders as nothing.
    const checksAgain = invitation.status === 'invalid' && (
      <Button variant="ghost" className="-ml-4" onClick={checkAgain}>
        Check again
      </Button>
    )
    // A status without a text of its own falls back to the one for invalid.
    return (
      <Unopened title="Invitation unavailable" action={checksAgain}>
        {reasons[invitation.status] ?? reasons.invalid}
      </Unopened>
    )
  }
  return <Welcome token={token} expiresAt={invitation.expiresAt} />
}

const TryAgain = ({ onTry }: { onTry: () => void }) => (
  <Button variant="outline" onClick={onTry}>
    Try again
  </Button>
)

const reasons = {
  expired: 'This invitation expired before it was redeemed. Ask the sender to create a fresh link.',
  used: 'This one-time invitation has already been redeemed. Ask the sender for a new link if they want to share with another person.',
  invalid: 'This invitation could not be verified. Check the link or ask the sender to create a new one.',
}

/**
 * Seen before anybody has signed in, so it names neither the sender nor a wish. The token is
 * stored on leaving for the account pages, as this page's address is left behind.
 */
function Welcome({ token, expiresAt }: { token: string; expiresAt?: string }) {
  return (
    <>
      <p className="text-eyebrow uppercase">Private invitation</p>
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
          The link can be redeemed by one account only and expires 12 hours after creation if unused.
        </li>
      </ul>
      <AccountButtons
        purpose="view"
        onLeave={() => storePendingWishlistInvite(token)}
        expiresAt={expiresAt}
      />
    </>
  )
}
