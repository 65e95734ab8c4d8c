import { type ReactNode, useEffect } from 'react'
import { BirthdayPlannerLoadGuard } from '~/app/birthdays/birthday-planner-load-guard'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { rememberResumePath } from '~/app/core/remembered/resume-context'
import { keepRemindersOfAccount } from '~/app/events/reminders/reminders-of-account'
import { purgeSpecialCategoryDrafts } from '~/app/planning/drafts/special-category-data'
import { getPlanningMode, PLANNING_MODE_CHANGE_EVENT } from '~/app/planning/plans/planning-mode'
import { OpenList } from '~/app/sharing/households/open-list'
import { PlanShareMount } from '~/app/sharing/plans/owner/plan-share-mount'
import { isNewsletterInvitationPath } from '~/app/site/newsletter/newsletter-invitation'
import { shownLater } from '~/app/ui/shown-later'
import { BrandBar } from './brand-bar'
import { EventsDrawer } from './events/events-drawer'
import { PlanningLoadGuard } from './guards/planning-load-guard'
import { BottomNavigation } from './navigation/bottom-navigation'
import { needsPlanning, plannerThemeForPath, resumeAreaForPath } from './navigation/sections'
import './app-shell-frame.css'

const WishlistSharingSection = shownLater(
  async () =>
    (await import('~/app/sharing/wishlist/sharing/wishlist-sharing-section')).WishlistSharingSection,
)

const NewsletterInvitationBanner = shownLater(
  async () => (await import('~/app/site/newsletter/newsletter-invitation-banner')).NewsletterInvitationBanner,
)

interface AppShellFrameProps {
  /** Of the page on the screen, which may still be the one before. */
  path: string
  userId: string
  children: ReactNode
}

/** The name and the events above every signed-in page, the tabs below it. */
export function AppShellFrame({ path, userId, children }: AppShellFrameProps) {
  const mode = useDeviceSetting(getPlanningMode, PLANNING_MODE_CHANGE_EVENT)

  useEffect(() => void purgeSpecialCategoryDrafts(), [])
  useEffect(() => void keepRemindersOfAccount(userId).catch(tellOfLeftReminders), [userId])
  useEffect(() => {
    const area = resumeAreaForPath(path)
    if (area) rememberResumePath(userId, area, path)
  }, [userId, path])

  const isMyLists = path === '/all-plans'
  const page = (
    <BirthdayPlannerLoadGuard>
      <div className="page">
        <PlanShareMount path={path} />
        {children}
        {/^\/wishlist\/?$/.test(path) && <WishlistSharingSection />}
      </div>
    </BirthdayPlannerLoadGuard>
  )
  return (
    <div
      data-planner-theme={plannerThemeForPath(path, mode)}
      data-tov-density="compact"
      className="tov-review-design tov-boutique-shell"
    >
      <main
        id="main-content"
        tabIndex={-1}
        data-tov-master-section={path.split('/')[1]}
        data-tov-master-screen={isMyLists ? undefined : true}
        className={isMyLists ? 'tov-mylists-shell' : undefined}
      >
        <BrandBar>
          <EventsDrawer key={path} />
        </BrandBar>
        {(needsPlanning(path) || /^\/(all-plans|occasion\/)/.test(path)) && <OpenList />}
        {needsPlanning(path) ? <PlanningLoadGuard>{page}</PlanningLoadGuard> : page}
      </main>
      {isNewsletterInvitationPath(path) && <NewsletterInvitationBanner path={path} />}
      {/^\/my-events(\/|$)/.test(path) || <BottomNavigation userId={userId} />}
    </div>
  )
}

async function tellOfLeftReminders() {
  const { toast } = await import('sonner')
  toast.error("Couldn't clear old event reminders on this device. Please review them.")
}
