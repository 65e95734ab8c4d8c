/*
 * Frames every page of the app with its document shell, providers, listeners and overlays. Loading
 * the module also registers what happens at sign-out and after verification, before any component
 * renders. The overlays load their code separately and appear according to the kind of page and
 * whether there is a user.
 */
import { type QueryClient, QueryClientProvider } from '@tanstack/react-query'
import { createRootRouteWithContext, Outlet } from '@tanstack/react-router'
import {
  keepPlanningRemindersOf,
  releasePlanningReminders,
} from '~/app/account/notifications/reminders/reminders-of-account'
import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { afterVerification } from '~/app/auth/registration/after-verification'
import { giveWordsBack, keepWordsWhenSignInEnds } from '~/app/auth/sign-in/words-for-later'
import { useAuth } from '~/app/auth/use-auth'
import { NativeShareIntake } from '~/app/capture/shared-in/native-share-intake'
import { DataIntegrityListener } from '~/app/core/data-integrity/data-integrity-listener'
import { leaveOutsideScriptsBehind } from '~/app/core/document/affiliate-script'
import { DocumentShell } from '~/app/core/document/document-shell'
import { NotFoundPage } from '~/app/core/document/not-found-page'
import { RootErrorPage } from '~/app/core/document/root-error-page'
import { rootHead } from '~/app/core/document/root-head'
import { RouteAnnouncer } from '~/app/core/document/route-announcer'
import { useRouteChangeEvent } from '~/app/core/document/route-change'
import { useServiceWorker } from '~/app/core/document/service-worker'
import { useAlive } from '~/app/core/loading-code/early-page'
import { usePage } from '~/app/core/routes/page-facts'
import { CtaAnalyticsListener } from '~/app/core/telemetry/analytics/call-to-action-listener'
import { GlobalErrorListeners } from '~/app/core/telemetry/global-error-listeners'
import { keepRemindersOfAccount } from '~/app/events/reminders/reminders-of-account'
import { OnceQuiet } from '~/app/frame/once-quiet'
import { PrivacyLockGate } from '~/app/lock/privacy-lock-gate'
import { clearPlanningOnSignOut } from '~/app/planning/clear-on-sign-out'
import {
  HouseholdInviteRedirector,
  OccasionInviteRedirector,
  PlanInviteRedirector,
  WishlistInviteRedirector,
} from '~/app/sharing/invitations/invitation-redirectors'
import { OverlaysAhead } from '~/app/ui/overlays/overlays-ahead'
import { shownLater } from '~/app/ui/shown-later'

export const Route = createRootRouteWithContext<{ queryClient: QueryClient }>()({
  head: rootHead,
  // The last match is the deepest route, the page that is being opened.
  beforeLoad: ({ matches, location }) => leaveOutsideScriptsBehind(matches.at(-1), location),
  shellComponent: DocumentShell,
  component: RootComponent,
  notFoundComponent: NotFoundPage,
  errorComponent: RootErrorPage,
})

// Waits until both kinds of reminders are dealt with or three seconds have passed, whichever is
// first. allSettled never rejects, so a failing phone can't make this step fail. The helpers
// declared further down are ready by the time the callback runs.
clearOnSignOut(() =>
  Promise.race([
    Promise.allSettled([keepRemindersOfAccount(null), releasePlanningReminders()]),
    phoneHadItsTime(),
  ]),
)
// Last: while the phone takes its time, the device's copy may still be written.
clearPlanningOnSignOut()
afterVerification(async () => {
  // Imported here so that the newsletter's code is fetched after a verification rather than with
  // every page.
  const { activateVerifiedRegistrationNewsletter } = await import(
    '~/app/site/newsletter/newsletter.functions'
  )
  await activateVerifiedRegistrationNewsletter()
})

/** Leaves on a phone the reminders of this account alone. */
const keepPhoneRemindersOf = (userId: string | null) =>
  Promise.allSettled([keepRemindersOfAccount(userId), keepPlanningRemindersOf(userId)])

/** A phone that doesn't answer holds up no sign-out. The next start takes its reminders off. */
const phoneHadItsTime = () => new Promise((resolve) => setTimeout(resolve, 3_000))

/** It may come after the page: toasts wait for it. */
const Toaster = shownLater(async () => (await import('~/app/ui/notices/toaster')).Toaster)

/**
 * As with the other overlays declared this way, the import inside the function keeps the code out
 * of the first load.
 */
const GuestSavePrompt = shownLater(
  async () => (await import('~/app/auth/guest-progress/guest-save-prompt')).GuestSavePrompt,
)

/**
 * Loading this dialog also starts the keeping of words. The calls stand after the import, so
 * nothing is given back before the dialog's code has arrived, and a failed import leaves both
 * undone. Since the dialog is rendered for signed-in people, visitors without a user don't set
 * this off.
 */
const LostWordsDialog = shownLater(async () => {
  const { LostWordsDialog } = await import('~/app/ui/typed/lost-words-dialog')
  // What was kept earlier is given back before keeping starts for the next time that the sign-in
  // ends.
  giveWordsBack()
  keepWordsWhenSignInEnds()
  return LostWordsDialog
})

const OwnerGrowthNotifier = shownLater(
  async () => (await import('~/app/account/notifications/growth/owner-growth-notifier')).OwnerGrowthNotifier,
)

const ClipboardGiftLinkPrompt = shownLater(
  async () => (await import('~/app/capture/clipboard/clipboard-gift-link-prompt')).ClipboardGiftLinkPrompt,
)

/**
 * The conditions below differ on purpose per overlay. On a shared page a signed-in person gets
 * neither the save prompt nor the clipboard prompt; on an account page that isn't shared, just the
 * save prompt is missing. Toasts are left out in one case: a reading page without a user.
 */
function RootComponent() {
  // The same client that the router hands to loaders, so that what they fetch is in the cache that
  // components read.
  const { queryClient } = Route.useRouteContext()
  const { isReading, isAccount, isShared } = usePage()
  const isSignedIn = !!useAuth().user
  useRouteChangeEvent()
  useServiceWorker()
  useAlive()
  // The error and data listeners stand outside the privacy lock, so they don't depend on what the
  // gate lets through. The page itself and all overlays are inside it.
  return (
    <QueryClientProvider client={queryClient}>
      <GlobalErrorListeners />
      <DataIntegrityListener />
      <PrivacyLockGate>
        <RouteAnnouncer />
        <CtaAnalyticsListener />
        <HouseholdInviteRedirector />
        <WishlistInviteRedirector />
        <OccasionInviteRedirector />
        <PlanInviteRedirector />
        <NativeShareIntake onAccount={keepPhoneRemindersOf} />
        <Outlet />
        <OnceQuiet>
          {isSignedIn && <OverlaysAhead />}
          {isSignedIn && !isShared && !isAccount && <GuestSavePrompt />}
          {(isSignedIn || !isReading) && <Toaster />}
          {isSignedIn && <OwnerGrowthNotifier />}
          {isSignedIn && <LostWordsDialog />}
          {isSignedIn && !isShared && <ClipboardGiftLinkPrompt />}
        </OnceQuiet>
      </PrivacyLockGate>
    </QueryClientProvider>
  )
}
