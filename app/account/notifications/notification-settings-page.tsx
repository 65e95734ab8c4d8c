/*
 * Puts together the notification settings from the household's planning data and the signed-in
 * account. Loading and failure are dealt with first, so what follows can count on the data being
 * there. The owner's panels depend on a separate check of the account, and the reminders section
 * is drawn for everybody who gets that far.
 */
import { useQuery } from '@tanstack/react-query'
import { useAuth } from '~/app/auth/use-auth'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { PlanningLoadError } from '~/app/ui/notices/planning-load-error'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { shownLater } from '~/app/ui/shown-later'
import { PhoneRemindersSection } from './reminders/phone-reminders-section'
import { useIsServiceOwner } from './use-is-service-owner'
import './notification-settings-page.css'

/**
 * The dynamic import keeps the owner's panels out of this page's own bundle.
 */
const OwnerNotifications = shownLater(async () => (await import('./owner-notifications')).OwnerNotifications)

/** All that Tovera may remind somebody of, and where. */
export function NotificationSettingsPage() {
  const space = useQuery(planningSpaceQuery)
  const { user, isPermanent } = useAuth()
  // An account that is not permanent is passed as undefined, so no id of a guest goes into the
  // owner check.
  const isOwner = useIsServiceOwner(isPermanent ? user?.id : undefined)
  if (space.isPending) return <Loading label="Loading notification settings" />
  // Only a failure with nothing to show replaces the page. When a later refresh fails, the data
  // already held is still used, which is why both conditions are tested.
  if (space.isError && !space.data)
    return <PlanningLoadError title="Notification settings couldn't load" onRetry={() => space.refetch()} />
  // The nudge notice needs the saved preference to be on; missing household settings count as off.
  return (
    <>
      <PageBar back={<BackLink to="/settings">Account</BackLink>} />
      <PageTitle eyebrow="Remember for me" title="Smart notifications" />
      {isOwner && <OwnerNotifications />}
      <PhoneRemindersSection />
      {space.data.christmasSettings?.ai_inactivity_nudges_enabled && (
        <Section title="An existing 3-day Gift Finder nudge preference is saved" className="reminder-text">
          <p>
            This preference is stored for the household, but it does not independently request notification
            permission. Device reminders and the private owner live-alert feature are controlled separately
            above.
          </p>
        </Section>
      )}
      <section className="reminder-text">
        <h2>What planning reminders include</h2>
        <ul>
          <li>• A reminder you deliberately saved on a gift.</li>
          <li>• An upcoming Birthday planning prompt using that person’s saved lead time.</li>
          <li>• A warning before a saved return deadline.</li>
          <li>
            • Lock-screen text stays generic: recipient names, gift names and purchase details are
            deliberately omitted.
          </li>
        </ul>
        <p>
          Notification choices are device-specific and optional. Where device reminders are supported, Tovera
          uses normal notification permission and appropriate local scheduling rather than exact-alarm access.
        </p>
      </section>
    </>
  )
}
