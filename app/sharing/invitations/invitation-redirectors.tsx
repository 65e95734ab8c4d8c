import { useLocation } from '@tanstack/react-router'
import { useEffect } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { usePage } from '~/app/core/routes/page-facts'
import { type InvitationKind, pendingInvitations } from './pending-invitations'

/** Each leads back to an invitation that had to wait until its reader had an account. */
export const HouseholdInviteRedirector = () => useWayBack('household')
export const WishlistInviteRedirector = () => useWayBack('wishlist', '/shared-wishlist/')
export const OccasionInviteRedirector = () => useWayBack('occasion', '/shared-occasion/')
export const PlanInviteRedirector = () => useWayBack('plan', '/shared-plan/')

function useWayBack(kind: InvitationKind, sharedPage?: string) {
  const { loading, isPermanent } = useAuth()
  const path = useLocation({ select: ({ pathname }) => pathname })
  const { isUndisturbed } = usePage()
  useEffect(() => {
    if (loading || !isPermanent) return
    const pending = pendingInvitations[kind]
    const invitation = pending.path(pending.read())
    if (!invitation) return
    // Forgotten on arrival only: signing in opens a page as well, and that may be faster.
    if (path === invitation) pending.take()
    if (leaving || isUndisturbed || (sharedPage && path.startsWith(sharedPage))) return
    leaving = true
    location.replace(invitation)
  }, [loading, isPermanent, path, isUndisturbed, kind, sharedPage])
  return null
}

/** Only one page can be opened at a time: the other invitations wait for the next. */
let leaving = false
