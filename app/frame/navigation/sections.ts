import type { PageFacts } from '~/app/core/routes/page-facts'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'

/** Under which name the way back to a page is kept. */
export function resumeAreaOf({ planner, section }: PageFacts) {
  if (planner) return 'home'
  return section === 'search' || section === 'account' ? section : null
}

/** Pages of no planner wear the colours of the one planned last. */
export const plannerThemeOf = ({ planner }: PageFacts, mode: PlanningMode) =>
  planner && planner !== 'other' ? planner : mode
