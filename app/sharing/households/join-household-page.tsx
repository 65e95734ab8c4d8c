import { useQueryClient } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import { CalendarClock, Gift } from 'lucide-react'
import { signOut } from '~/app/auth/sign-out'
import { useAuth } from '~/app/auth/use-auth'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { Button } from '~/app/ui/button'
import { joinInviteStatusMessage } from '../invitations/invitation'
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
      <div role="alert">
        <h1 className="mb-2 font-display text-page">This invitation can’t be opened</h1>
        <p>{reason}</p>
        {failure?.code === 'email_mismatch' && <OtherAccount token={token} />}
      </div>
    )
  }
  if (invitation.status !== 'valid') {
    return (
      <div role="alert">
        <h1 className="mb-2 font-display text-page">Invitation unavailable</h1>
        <p>{reason}</p>
      </div>
    )
  }
  return <Welcome token={token} expiresAt={invitation.expiresAt} />
}

function Waiting({ title, children }: { title: string; children?: string }) {
  return (
    <div role="status" className="py-2">
      <h1 className="flex items-center gap-3 font-display text-empty">
        <span className="busy-ring flex-none text-primary" />
        {title}
      </h1>
      {children && <p className="mt-2 text-muted-foreground">{children}</p>}
    </div>
  )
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
    <Button size="lg" className="mt-5 w-full" onClick={changeAccount}>
      Sign in with the invited email
    </Button>
  )
}

function Welcome({ token, expiresAt }: { token: string; expiresAt?: string }) {
  const keep = () => storePendingHouseholdInvite(token)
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
          This link can be used once only and expires 12 hours after it was created if unused.
        </li>
      </ul>
      <div className="grid gap-2">
        <Button asChild variant="outline" size="lg">
          <Link to="/login" onClick={keep}>
            Sign in to join
          </Link>
        </Button>
        <Button asChild size="lg">
          <Link to="/register" onClick={keep}>
            Create account to join
          </Link>
        </Button>
      </div>
      {expiresAt && (
        <p className="mt-3.5 text-support text-muted-foreground">
          If unused, this invitation expires {formatDateTime(new Date(expiresAt))}.
        </p>
      )}
    </>
  )
}
