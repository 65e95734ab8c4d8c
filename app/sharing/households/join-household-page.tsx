import { useQueryClient } from '@tanstack/react-query'
import { useParams } from '@tanstack/react-router'
import { CalendarClock, Gift } from 'lucide-react'
import { signOut } from '~/app/auth/sign-out'
import { useAuth } from '~/app/auth/use-auth'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { Button } from '~/app/ui/button'
import { joinInviteStatusMessage } from '../invitations/invitation'
import { AccountButtons, Unopened, Waiting } from '../invitations/invitation-parts'
import { storePendingHouseholdInvite } from '../invitations/pending-invitations'
import { SharedPageFrame } from '../shared-page-frame'
import { useJoining } from './use-joining'

/** Where the link to a household leads: it makes whoever was invited a co-planner. */
export function JoinHouseholdPage() {
  const { token } = useParams({ from: '/join-household/$token' })
  return (
    <SharedPageFrame>
      <Invitation key={token} token={token} />
    </SharedPageFrame>
  )
}

function Invitation({ token }: { token: string }) {
  const { isPermanent } = useAuth()
  const { invitation, isJoining, failure } = useJoining(token)
  if (!invitation) return <Waiting title="Checking your invitation…" />
  if (isJoining) {
    return (
      <Waiting title="Joining the household…">
        This one-time invitation is being secured to your account.
      </Waiting>
    )
  }
  const reason = failure?.error ?? joinInviteStatusMessage(invitation.status)
  if (isPermanent) {
    return (
      <Unopened
        title="This invitation can’t be opened"
        action={failure?.code === 'email_mismatch' && <OtherAccount token={token} />}
      >
        {reason}
      </Unopened>
    )
  }
  if (invitation.status !== 'valid') {
    return <Unopened title="Invitation unavailable">{reason}</Unopened>
  }
  return <Welcome token={token} expiresAt={invitation.expiresAt} />
}

/** Signs out, and comes back here with the account that was invited. */
function OtherAccount({ token }: { token: string }) {
  const queryClient = useQueryClient()
  const { user } = useAuth()
  async function changeAccount() {
    if (!user) return
    storePendingHouseholdInvite(token)
    await signOut({ userId: user.id, queryClient })
  }
  return (
    <Button size="lg" className="w-full" onClick={changeAccount}>
      Sign in with the invited email
    </Button>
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
