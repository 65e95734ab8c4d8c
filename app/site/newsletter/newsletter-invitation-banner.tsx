/*
 * Shows a newsletter invitation to a known user after a delay, if nothing speaks against it. The
 * hook checks the stored history and, for permanent accounts, the subscription status, then starts
 * a timer and checks again when it fires. The banner can be snoozed, or merely hidden when its
 * link is followed. A change of user or sign-in state cancels the wait and hides the banner.
 */
import { Link } from '@tanstack/react-router'
import { Mail, X } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { coverFoot } from '~/app/ui/page/cover-foot'
import {
  earlierInvitations,
  NEWSLETTER_INVITATION_DELAY_MS,
  noteInvitationSeen,
  shouldShowNewsletterInvitation,
  snoozeInvitation,
} from './newsletter-invitation'
import './newsletter-invitation-banner.css'

/** Invites people who look for gifts to the newsletter, once in a while and never in the middle of something. */
export function NewsletterInvitationBanner() {
  const [isShown, hide] = useInvitation()
  if (!isShown) return null
  const snooze = () => {
    snoozeInvitation()
    hide()
  }
  return (
    <aside ref={coverFoot} aria-label="Newsletter invitation" className="newsletter-invitation">
      <button type="button" aria-label="Dismiss newsletter invitation" onClick={snooze}>
        <X />
      </button>
      <Mail />
      <div>
        <h2 className="font-display text-tile">Love finding gift bargains? 🎁</h2>
        <p>
          Gift ideas, fresh vouchers and Christmas inspiration in your inbox every 3 days. Free to join, and
          easy to unsubscribe.
        </p>
        <div className="newsletter-invitation-answers">
          <Button asChild variant="secondary">
            <Link to="/newsletter" onClick={hide}>
              Subscribe for free
            </Link>
          </Button>
          <Button variant="ghost" onClick={snooze}>
            Maybe later
          </Button>
        </div>
        <p>Optional. We’ll ask you to confirm your email first.</p>
      </div>
    </aside>
  )
}

function useInvitation() {
  const { user, loading: authLoading, isPermanent } = useAuth()
  const userId = user?.id
  const [isShown, setShown] = useState(false)

  useEffect(() => {
    if (!userId) return
    let timer: ReturnType<typeof setTimeout> | undefined
    let isHere = true
    // The status is fixed to 'none' because a permanent account's real status is asked for
    // separately in wait. The stored history is read afresh at each call, so a snooze noted during
    // the delay still counts.
    const isTime = () => {
      const moment = { authLoading, subscriptionStatus: 'none', ...earlierInvitations() } as const
      return isHere && shouldShowNewsletterInvitation(moment)
    }
    const invite = () => {
      // The order matters: the invitation is noted as seen only when it could really be shown, and
      // shown only if the note was kept. If the page is busy at this moment, no new timer starts
      // until the effect runs again.
      if (isTime() && !isBusy() && noteInvitationSeen()) setShown(true)
    }
    const wait = async () => {
      // The cheap local check comes first and spares a request. The last test is needed because
      // the effect may have been cleaned up during the await, and a timer started then would never
      // be cleared.
      if (!isTime() || (isPermanent && !(await isUndecided())) || !isHere) return
      timer = setTimeout(invite, NEWSLETTER_INVITATION_DELAY_MS)
    }
    void wait()
    return () => {
      isHere = false
      clearTimeout(timer)
      setShown(false)
    }
  }, [authLoading, userId, isPermanent])

  return [isShown, () => setShown(false)] as const
}

/** Guests have proved no address, so there is nothing to ask about theirs. */
async function isUndecided() {
  try {
    const { getMyNewsletterStatus } = await import('./newsletter.functions')
    return (await getMyNewsletterStatus()).status === 'none'
  } catch {
    // A failed request counts as decided, so an error leads to no invitation instead of an
    // unwanted one.
    return false
  }
}

const isBusy = () =>
  document.visibilityState !== 'visible' ||
  !!document.querySelector('[role="dialog"][data-state="open"], [aria-label="Cookies and analytics choices"]')
