/*
 * Wraps the page of a signed-in user in its guards and the app shell. The user comes from the
 * context of the '/_authenticated' route and goes from here to the guards, the background work and
 * the shell. OfflinePlanningGate stands inside PasswordSetupGuard, so while a password is still to
 * be chosen, nothing from the gate inwards is mounted.
 */
import { Outlet, useMatches, useRouteContext } from '@tanstack/react-router'
import { DuplicateGiftNotice } from '~/app/planning/duplicates/duplicate-gift-notice'
import { shownLater } from '~/app/ui/shown-later'
import { AppOpenedTracker } from './app-opened-tracker'
import { AppShellFrame } from './app-shell-frame'
import { DocumentViewAttributes } from './document-view-attributes'
import { PasswordSetupGuard } from './guards/password-setup-guard'
import { useSamePerson } from './guards/use-same-person'
import { OfflinePlanningGate } from './offline/offline-planning-gate'
import { PagesAhead } from './offline/pages-ahead'
import { OnceQuiet } from './once-quiet'

const BackgroundWork = shownLater(async () => (await import('./background-work')).BackgroundWork)

/** What every signed-in page stands in. Somebody else gets all of it anew. */
export function AuthenticatedLayout() {
  const user = useRouteContext({ from: '/_authenticated', select: (context) => context.user })
  // The last match is the deepest route, so this is the path of the page itself.
  const path = useMatches({ select: (matches) => matches.at(-1)?.pathname ?? '/' })
  useSamePerson(user)
  return (
    <PasswordSetupGuard user={user}>
      <OfflinePlanningGate key={user.id} userId={user.id}>
        <DocumentViewAttributes />
        <AppOpenedTracker />
        <DuplicateGiftNotice />
        <OnceQuiet>
          <BackgroundWork userId={user.id} />
          <PagesAhead />
        </OnceQuiet>
        <AppShellFrame path={path} userId={user.id}>
          <Outlet />
        </AppShellFrame>
      </OfflinePlanningGate>
    </PasswordSetupGuard>
  )
}
