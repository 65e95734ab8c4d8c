import type { PageFacts } from '~/app/core/routes/page-facts'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'

/** Under which name the way back to a page is kept. */
export function resumeAreaOf({ planner, section }: PageFacts) {
  if (planner) return 'home'
  return section === 'search' || section === 'account' ? section : null
}

/** The two planners have colours of their own. Other pages wear those of the one planned last. */
export const plannerThemeOf = ({ planner }: PageFacts, mode: PlanningMode) =>
  planner === 'christmas' || planner === 'birthday' ? planner : mode
