/*
 * Guards all pages for which a user is needed, and supplies that user to them through the route
 * context. A kept sign-in gives a quick answer on later navigations; otherwise the session is
 * checked, and a guest is started if need be. Whoever must go elsewhere is held on a promise that
 * never settles, so no page renders in between.
 */
import { type AnyRouteMatch, createFileRoute, notFound } from '@tanstack/react-router'
import { ensureGuestSession } from '~/app/auth/guest-session'
import { askToSignInAgain } from '~/app/auth/sign-in/way-back'
import { isPasswordSetupPending } from '~/app/auth/user-kind'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'
import { redirectWwwVisitorIfNew } from '~/app/core/document/www-visitor'
import { nextTask } from '~/app/core/next-task'
import { headsBelow } from '~/app/core/routes/heads-below'
import { AuthenticatedStartError } from '~/app/core/signed-in-area/start-error'
import { keepAnswersFor } from '~/app/frame/ask-ahead'
import { AuthenticatedLayout } from '~/app/frame/authenticated-layout'
import { AuthenticatedPendingScreen } from '~/app/frame/pending/pending-screen'

export const Route = createFileRoute('/_authenticated')({
  ssr: false,
  beforeLoad: async ({ cause, location: page }) => {
    // Entering the area skips the kept sign-in and goes through the full check.
    const known = cause === 'enter' ? null : keptSignIn()
    // What was pressed shows that first.
    if (known && cause === 'stay') await nextTask()
    if (known) return { user: known.user }
    // Pointing at a link starts no guest and moves nobody.
    if (cause === 'preload') throw notFound()
    if (await redirectWwwVisitorIfNew()) return leaving()
    // The ended sign-in matters just when there is no session now. Without this, a former member
    // would silently become a guest at the next step.
    const ended = (await signIns.session()) ? undefined : endedSignIn.read()
    if (ended?.isDeleted) {
      const { leaveForGood } = await import('~/app/account/deletion/leave-for-good')
      // Not awaited: the pending screen holds the page meanwhile.
      void leaveForGood(ended.id)
      return leaving()
    }
    if (ended?.isMember) {
      askToSignInAgain(page.href)
      return leaving()
    }
    const user = await signedInUser()
    keepAnswersFor(user.id)
    if (!isPasswordSetupPending(user)) return { user }
    location.replace('/reset-password?setup=1')
    return leaving()
  },
  // Goes through a function with a declared return type, because Route's type would otherwise
  // depend on itself.
  head: ({ matches }) => headOf(matches),
  pendingMs: 300,
  pendingMinMs: 0,
  pendingComponent: AuthenticatedPendingScreen,
  errorComponent: AuthenticatedStartError,
  component: AuthenticatedLayout,
})

const headOf = (matches: AnyRouteMatch[]): ReturnType<typeof headsBelow> => headsBelow(Route, matches)

async function signedInUser(): Promise<User> {
  const { user, error } = await ensureGuestSession()
  if (!user) throw error ?? new Error('Could not start a secure guest session')
  // Spares the request for everyone whose password isn't marked as pending.
  if (user.user_metadata.tov_email_first_password_pending !== true) return user
  // The password may have been chosen on another device since.
  const current = await signIns.currentUser().catch(() => null)
  // If the request fails, the session's own user serves, with the mark still set.
  return current ?? user
}

/** The pending screen stays until the browser has left the page. */
const leaving = () => new Promise<never>(() => {})
