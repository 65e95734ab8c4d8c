import { useLocation } from '@tanstack/react-router'
import { useEffect } from 'react'
import { carryInMails } from '~/app/auth/guest-conversion'
import { useAuth } from '~/app/auth/use-auth'
import { usePage } from '~/app/core/routes/page-facts'
import { type InvitationKind, mailedInvitation, pendingInvitations } from './pending-invitations'

/** Each leads back to an invitation that had to wait until its reader had an account. */
export const HouseholdInviteRedirector = () => useWayBack('household')
export const WishlistInviteRedirector = () => useWayBack('wishlist', '/shared-wishlist/')
export const OccasionInviteRedirector = () => useWayBack('occasion', '/shared-occasion/')
export const PlanInviteRedirector = () => useWayBack('plan', '/shared-plan/')

/** It opens only for the address that it was sent to, so a mistyped one gives nothing away. */
const inMails = 'household-invitation'
carryInMails((): Record<string, string> => {
  const token = pendingInvitations.household.read()
  return token ? { [inMails]: token } : {}
})

function useWayBack(kind: InvitationKind, sharedPage?: string) {
  const { loading, isPermanent } = useAuth()
  const path = useLocation({ select: ({ pathname }) => pathname })
  const { isUndisturbed } = usePage()
  const mailed = useLocation({ select: ({ searchStr }) => new URLSearchParams(searchStr).get(inMails) })
  useEffect(() => {
    if (loading || !isPermanent) return
    const pending = pendingInvitations[kind]
    if (kind === 'household' && mailed && path === '/auth/callback') mailedInvitation.arrive(mailed)
    const invitation = pending.path(pending.read())
    if (!invitation) return
    // Forgotten on arrival only: signing in opens a page as well, and that may be faster.
    if (path === invitation) pending.take()
    if (leaving || isUndisturbed || (sharedPage && path.startsWith(sharedPage))) return
    leaving = true
    location.replace(invitation)
  }, [loading, isPermanent, path, mailed, isUndisturbed, kind, sharedPage])
  return null
}

/** Only one page can be opened at a time: the other invitations wait for the next. */
let leaving = false
