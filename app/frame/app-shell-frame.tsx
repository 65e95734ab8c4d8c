/*
 * Frames each signed-in page and does the account's housekeeping around it. The path is turned
 * into page facts, and these decide the theme, the guards and which extras surround the children.
 * Effects purge certain drafts, remove another account's reminders from the phone and remember
 * where to resume.
 */
import { useRouter } from '@tanstack/react-router'
import { type ReactNode, useEffect } from 'react'
import { BirthdayPlannerLoadGuard } from '~/app/birthdays/birthday-planner-load-guard'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import { rememberResumePath } from '~/app/core/remembered/resume-context'
import { pageAt } from '~/app/core/routes/page-facts'
import { keepRemindersOfAccount } from '~/app/events/reminders/reminders-of-account'
import { purgeSpecialCategoryDrafts } from '~/app/planning/drafts/special-category-data'
import { getPlanningMode, PLANNING_MODE_CHANGE_EVENT } from '~/app/planning/plans/planning-mode'
import { OpenList } from '~/app/sharing/households/open-list'
import { PlanShareMount } from '~/app/sharing/plans/owner/plan-share-mount'
import { toast } from '~/app/ui/notices/toast'
import { shownLater } from '~/app/ui/shown-later'
import { BrandBar } from './brand-bar'
import { EventsDrawer } from './events/events-drawer'
import { PlanningLoadGuard } from './guards/planning-load-guard'
import { BottomNavigation } from './navigation/bottom-navigation'
import { plannerThemeOf, resumeAreaOf } from './navigation/sections'
import { OnceQuiet } from './once-quiet'
import './app-shell-frame.css'

/**
 * The import sits inside a function, so the section's code is requested when that function is
 * called and not with the frame.
 */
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
  const facts = pageAt(useRouter(), path)
  const resumeArea = resumeAreaOf(facts)
  const mode = useDeviceSetting(getPlanningMode, PLANNING_MODE_CHANGE_EVENT)

  // Without dependencies this runs on mounting and not on each page change.
  useEffect(() => void purgeSpecialCategoryDrafts(), [])
  // Runs again when the account changes, so the phone drops the reminders of the one before. A
  // failure is told in a toast, because old reminders may still appear.
  useEffect(() => void keepRemindersOfAccount(userId).catch(tellOfLeftReminders), [userId])
  // A page outside any resume area writes nothing, so the path remembered earlier stands.
  useEffect(() => {
    if (resumeArea) rememberResumePath(userId, resumeArea, path)
  }, [userId, resumeArea, path])

  const isMyLists = facts.section === 'plans'
  // Built once and used in both branches below, so the load guard for gift pages can wrap the same
  // content.
  const page = (
    <BirthdayPlannerLoadGuard>
      <div className="page">
        <PlanShareMount path={path} />
        {children}
        {/^\/wishlist\/?$/.test(path) && <WishlistSharingSection />}
      </div>
    </BirthdayPlannerLoadGuard>
  )
  // Pages of the events section have no bottom tabs. The newsletter banner is keyed by path, so
  // moving between offers and search mounts it anew.
  return (
    <div
      data-planner-theme={plannerThemeOf(facts, mode)}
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
          <EventsDrawer path={path} />
        </BrandBar>
        {(facts.gifts || facts.ofOneList) && <OpenList />}
        {facts.gifts ? <PlanningLoadGuard>{page}</PlanningLoadGuard> : page}
      </main>
      {(facts.section === 'offers' || facts.section === 'search') && (
        <OnceQuiet key={path}>
          <NewsletterInvitationBanner />
        </OnceQuiet>
      )}
      {facts.section !== 'events' && <BottomNavigation userId={userId} />}
    </div>
  )
}

/**
 * Declared as a function so that the effect above can pass it straight to catch.
 */
function tellOfLeftReminders() {
  toast.error("Couldn't clear old event reminders on this device. Please review them.")
}
