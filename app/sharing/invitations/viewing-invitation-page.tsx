/*
 * Shows one stage of opening a read-only invitation at a time: checking, opening, refused, or an
 * offer to get an account. The stage comes from the viewing hook, which inspects the link and
 * redeems it for a permanent account without a click. Everybody else sees the caller's description
 * and account buttons, and the token is kept when they leave to sign in.
 */
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { SharedPageFrame } from '../shared-page-frame'
import { AccountButtons, TryAgain, Unchecked, Unopened, Waiting } from './invitation-parts'
import { useViewingInvitation, type ViewingInvitation } from './use-viewing-invitation'

interface ViewingInvitationPageProps extends ViewingInvitation {
  /** What is said while it opens. */
  opening: string
  /** Keeps the invitation until somebody comes back with an account. */
  keep: (token: string) => void
  /** What it offers, for those without an account. */
  children: ReactNode
}

/** Where the link to something shared read-only leads. */
export function ViewingInvitationPage(props: ViewingInvitationPageProps) {
  // Keyed by token, so another link mounts afresh: the hook's failure and its note that it has
  // already tried do not carry over.
  return (
    <SharedPageFrame>
      <Invitation key={props.token} {...props} />
    </SharedPageFrame>
  )
}

function Invitation({ opening, keep, children, ...link }: ViewingInvitationPageProps) {
  const { isChecking, isPermanent, invitation, checkAgain, failure, open } = useViewingInvitation(link)
  if (isChecking) return <Waiting title="Checking your invitation…" />
  // Comes before the inspection's result is looked at, because the hook redeems even when that
  // inspection failed. After a success the failure stays null, so the waiting text remains until
  // the browser has moved on.
  if (isPermanent) {
    if (!failure)
      return <Waiting title={opening}>The invitation is being secured to your account now.</Waiting>
    return (
      <Unopened title="This invitation can’t be opened" action={<TryAgain onTry={open} />}>
        {failure}
      </Unopened>
    )
  }
  if (!invitation) return <Unchecked onTry={checkAgain} />
  // Only "invalid" offers another check; "expired" and "used" just give their reason.
  if (invitation.status !== 'valid') {
    const checksAgain = invitation.status === 'invalid' && (
      <Button variant="ghost" className="-ml-4" onClick={checkAgain}>
        Check again
      </Button>
    )
    return (
      <Unopened title="Invitation unavailable" action={checksAgain}>
        {reasons[invitation.status] ?? reasons.invalid}
      </Unopened>
    )
  }
  return (
    <>
      <p className="text-eyebrow uppercase">Private invitation</p>
      {children}
      <AccountButtons purpose="view" onLeave={() => keep(link.token)} expiresAt={invitation.expiresAt} />
    </>
  )
}

const reasons = {
  expired: 'This invitation expired before it was redeemed. Ask the sender to create a fresh link.',
  used: 'This one-time invitation has already been redeemed. Ask the sender for a new link if they want to share with another person.',
  invalid: 'This invitation could not be verified. Check the link or ask the sender to create a new one.',
}
