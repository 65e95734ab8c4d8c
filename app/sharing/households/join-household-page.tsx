/*
 * Decides what somebody sees who follows a household join link. `useJoining` supplies the state of
 * the check, the invitation and the redemption, and `Invitation` turns it into one screen by
 * testing cases in a fixed order. A registered account either joins by itself or is first asked by
 * `Question`; a visitor without one gets `Welcome`, which keeps the token while they sign in or
 * register. Later tests rely on the earlier ones having returned, so their order is part of the
 * logic.
 */
import { Link, useParams } from '@tanstack/react-router'
import { CalendarClock, Gift } from 'lucide-react'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { Button } from '~/app/ui/button'
import { EmailAddress } from '~/app/ui/email-address'
import { joinInviteStatusMessage } from '../invitations/invitation'
import {
  AccountButtons,
  OtherAccount,
  TryAgain,
  Unchecked,
  Unopened,
  Waiting,
} from '../invitations/invitation-parts'
import { storePendingHouseholdInvite } from '../invitations/pending-invitations'
import { SharedPageFrame } from '../shared-page-frame'
import { useJoining } from './use-joining'

/** Where the link to a household leads: it makes whoever was invited a co-planner. */
export function JoinHouseholdPage() {
  // As the key, the token remounts `Invitation` when the address changes, so a failure from one
  // link can't show up on another.
  const { token } = useParams({ from: '/join-household/$token' })
  return (
    <SharedPageFrame>
      <Invitation key={token} token={token} />
    </SharedPageFrame>
  )
}

function Invitation({ token }: { token: string }) {
  // `isJoining` is already true when the hook is about to join by itself, so no other screen
  // flashes up before the request starts.
  const { isChecking, isPermanent, invitation, checkAgain, isJoining, failure, open } = useJoining(token)
  if (isChecking) return <Waiting title="Checking your invitation…" />
  if (!invitation) return <Unchecked onTry={checkAgain} />
  if (isJoining) {
    return (
      <Waiting title="Joining the household…">
        This one-time invitation is being secured to your account.
      </Waiting>
    )
  }
  // Without a code nobody knows whether the invitation was taken, so trying again is offered. With
  // a code the server has refused, and the reason is shown further down.
  if (failure && !failure.code) {
    return (
      <Unopened title="We couldn't open this invitation" action={<TryAgain onTry={open} />}>
        {failure.error}
      </Unopened>
    )
  }
  // Here joining waits for a press. After a refusal the question must not return, or its reason
  // would stay hidden.
  if (invitation.askedBy && !failure) return <Question inviter={invitation.askedBy} onJoin={open} />
  // The refusal of the attempt itself is more exact than the status, which was read earlier: a
  // link can be 'valid' and still belong to another address.
  const reason = failure?.error ?? joinInviteStatusMessage(invitation.status)
  if (isPermanent) {
    // Changing accounts helps only with this code. The token is stored before signing out, so the
    // invitation can be found again afterwards.
    const isForOther = failure?.code === 'email_mismatch'
    return (
      <Unopened
        title="This invitation can’t be opened"
        action={isForOther && <OtherAccount onLeave={() => storePendingHouseholdInvite(token)} />}
      >
        {reason}
      </Unopened>
    )
  }
  // Only visitors without a permanent account get this far. A used or expired link is explained
  // before they register for nothing.
  if (invitation.status !== 'valid') {
    return <Unopened title="Invitation unavailable">{reason}</Unopened>
  }
  return <Welcome token={token} expiresAt={invitation.expiresAt} />
}

/**
 * "Not now" merely navigates away. Nothing is redeemed, so the invitation stays usable.
 */
function Question({ inviter, onJoin }: { inviter: string; onJoin: () => void }) {
  return (
    <>
      <p className="text-eyebrow uppercase">Private invitation</p>
      <h1 className="font-display text-page">Join household planning</h1>
      <p>
        <b>
          <EmailAddress>{inviter}</EmailAddress>
        </b>{' '}
        invited you. If you join, you plan Christmas and Birthday gifts together, and see the same lists.
      </p>
      <div className="mt-5 grid gap-2">
        <Button size="lg" onClick={onJoin}>
          Join household
        </Button>
        <Button asChild variant="ghost">
          <Link to="/christmas">Not now</Link>
        </Button>
      </div>
    </>
  )
}

function Welcome({ token, expiresAt }: { token: string; expiresAt?: string }) {
  return (
    <>
      <p className="text-eyebrow uppercase">Private invitation</p>
      <h1 className="font-display text-page">Join household planning</h1>
      <p>Sign in or create your Tovera account using the email address the household owner invited.</p>
      <ul className="promises">
        <li>
          <Gift />
          Joining gives you co-planner access to that household’s Christmas and Birthday gift planning.
        </li>
        <li>
          <CalendarClock />
          This link can be used once only and expires {invitationLifetime.other} after it was created if
          unused.
        </li>
      </ul>
      <AccountButtons
        purpose="join"
        onLeave={() => storePendingHouseholdInvite(token)}
        expiresAt={expiresAt}
      />
    </>
  )
}
