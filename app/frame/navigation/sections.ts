import type { ResumeArea } from '~/app/core/remembered/resume-context'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'

export type NavSection = 'plans' | 'favourites' | 'offers' | 'shops' | 'search' | 'account' | 'overview'

/** What a page belongs to, and so which tab it lights up. Search and the planners have none. */
export function sectionForPath(path: string): NavSection {
  if (path === '/all-plans' || path.startsWith('/all-plans/')) return 'plans'
  const named = (['favourites', 'offers', 'shops', 'search'] as const).find((name) =>
    path.startsWith(`/${name}`),
  )
  return named ?? (startsWithAny(path, accountPaths) ? 'account' : 'overview')
}

const accountPaths = [
  '/settings',
  '/notification-settings',
  '/backup-export',
  '/delete-account',
  '/support',
  '/faq',
  '/privacy',
  '/data-use',
  '/terms',
  '/gift-inbox',
  '/quick-capture',
  '/import-gifts',
  '/year-in-review',
  '/returns',
  '/shopping-trip',
  '/wrapping-mode',
  '/household',
  '/shared-wishlists',
]

/** Under which name the way back to this page is kept. */
export function resumeAreaForPath(path: string): ResumeArea | null {
  if (/^\/(christmas|birthdays|wishlist|person|occasion)(\/|$)/.test(path)) return 'home'
  const section = sectionForPath(path)
  return section === 'search' || section === 'account' ? section : null
}

/** Pages that show nothing without the household's people and gifts. */
export const needsPlanning = (path: string) => startsWithAny(path, planningPaths)

const planningPaths = [
  '/christmas',
  '/birthdays',
  '/person/',
  '/gift/',
  '/gift-stash',
  '/gift-inbox',
  '/quick-capture',
  '/import-gifts',
  '/year-in-review',
  '/search',
  '/returns',
  '/shopping-trip',
  '/wrapping-mode',
  '/extra-expenses',
  '/archived-people',
  '/new-christmas',
]

/** Pages of no planner wear the colours of the one planned last. */
export function plannerThemeForPath(path: string, mode: PlanningMode): PlanningMode {
  if (path.startsWith('/birthdays')) return 'birthday'
  return startsWithAny(path, ['/christmas', '/person/']) ? 'christmas' : mode
}

const startsWithAny = (path: string, beginnings: string[]) =>
  beginnings.some((beginning) => path.startsWith(beginning))
