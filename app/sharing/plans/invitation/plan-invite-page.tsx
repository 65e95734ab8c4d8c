/*
 * Takes the token from the route and shows what can be done with its invitation.
 * `usePlanInvitation` does the checking and joining, while `Invitation` goes through the outcomes
 * in order: still checking, nothing found out, no longer valid, and then the offer. Below the
 * offer stands one of three ways on: change account, join, or sign in or register. The ways that
 * lead off the page first store the token as pending.
 */
import { Link, useParams } from '@tanstack/react-router'
import { CalendarClock, LockKeyhole } from 'lucide-react'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import type { PlanInvitation } from '../../invitations/invitation'
import { OtherAccount, Unchecked, Unopened, Waiting } from '../../invitations/invitation-parts'
import { storePendingPlanInvite } from '../../invitations/pending-invitations'
import { SharedPageFrame } from '../../shared-page-frame'
import { PLAN_PERMISSION_LABELS } from '../plan-address'
import { usePlanInvitation } from './use-plan-invitation'

/** Where the link to somebody's plan leads. */
export function PlanInvitePage() {
  // Serves as the key of `Invitation` too, so another token mounts it afresh and no state of the
  // earlier invitation is carried over.
  const { token } = useParams({ from: '/plan-invite/$token' })
  return (
    <SharedPageFrame>
      <Invitation key={token} token={token} />
    </SharedPageFrame>
  )
}

function Invitation({ token }: { token: string }) {
  const { isChecking, isPermanent, invitation, checkAgain, isJoining, failure, join } =
    usePlanInvitation(token)
  // Has to come before the test for a missing invitation, which would otherwise present a check
  // still under way as one that failed.
  if (isChecking) return <Waiting title="Checking your invitation…" />
  if (!invitation) return <Unchecked onTry={checkAgain} />
  // Any status but `valid` gets the same words, so the reader isn't told which one it was.
  if (invitation.status !== 'valid') {
    return (
      <Unopened title="Invitation unavailable">
        This invitation is no longer available. Ask the plan owner to create a fresh one if you still need
        access.
      </Unopened>
    )
  }
  // A failure meant for another account comes before `isPermanent`: the join button then gives way
  // to a change of account. After any other failure a permanent account keeps the button and can
  // try again below the message.
  return (
    <>
      <Offer {...invitation} />
      {failure && <FieldError className="mb-3">{failure.error}</FieldError>}
      {failure?.isForOther ? (
        <OtherAccount onLeave={() => storePendingPlanInvite(token)} />
      ) : isPermanent ? (
        <>
          <Button size="lg" className="w-full" busy={isJoining && 'Joining…'} onClick={join}>
            Join plan
          </Button>
          <p className="mt-2 text-support text-muted-foreground">
            Nothing is accepted until you choose Join plan.
          </p>
        </>
      ) : (
        <AccountChoice onLeave={() => storePendingPlanInvite(token)} />
      )}
      {invitation.expiresAt && (
        <p className="mt-3.5 text-support text-muted-foreground">
          Invitation expires {formatDateTime(new Date(invitation.expiresAt))} if unused.
        </p>
      )}
    </>
  )
}

function Offer({ planTitle = 'Shared plan', inviterLabel, permissionLevel }: PlanInvitation) {
  // Labels are worded differently, so " access" is added below only where it isn't already the
  // ending. The fallback "Shared access" therefore stays as it is and doesn't get the word twice.
  const level = permissionLevel ? PLAN_PERMISSION_LABELS[permissionLevel] : 'Shared access'
  return (
    <>
      <p className="text-eyebrow uppercase">Private invitation</p>
      <h1 className="font-display text-page">Join {planTitle}</h1>
      <p>
        <b>{inviterLabel ?? 'The plan owner'}</b> invited you with <b>{level}</b>
        {!level.endsWith('access') && ' access'}.
      </p>
      <ul className="promises">
        <li>
          <LockKeyhole />
          This invitation is limited to {planTitle}. It does not add you to the owner’s household or reveal
          unrelated plans, full recipient profiles or account settings.
        </li>
        <li>
          <CalendarClock />
          If unused, this invitation expires {invitationLifetime.plan} after it was created. Joining keeps the
          accepted access until it is changed, revoked or you leave.
        </li>
      </ul>
    </>
  )
}

/**
 * `onLeave` runs on the click, before the router moves on, so the token is already stored when the
 * sign-in or registration page opens.
 */
const AccountChoice = ({ onLeave }: { onLeave: () => void }) => (
  <div className="grid gap-2">
    <Button asChild variant="outline" size="lg">
      <Link to="/login" onClick={onLeave}>
        Sign in
      </Link>
    </Button>
    <Button asChild size="lg">
      <Link to="/register" onClick={onLeave}>
        Create account
      </Link>
    </Button>
  </div>
)
