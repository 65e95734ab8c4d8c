/*
 * Offers the destinations of `ChristmasMenuItems` as plain links inside `PlannerMenu`. The two
 * lists are written out separately, so a new entry has to be added to both to keep them alike. The
 * planning mode is set by the link's click here.
 */
import { Link } from '@tanstack/react-router'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { PlannerMenu } from '~/app/ui/page/planner-menu'
import { useMayStartChristmas } from '../new-christmas/use-may-start-christmas'

export function ChristmasMenu({ year }: { year: number }) {
  const mayStartNext = useMayStartChristmas(year)
  return (
    <PlannerMenu name="Christmas menu" align="end">
      <Link to="/birthdays" onClick={() => setPlanningMode('birthday')}>
        Birthdays planner
      </Link>
      <Link to="/search" search={{ scope: 'christmas' }}>
        Search Christmas gifts
      </Link>
      <Link to="/gift-stash">Gift Stash</Link>
      <Link to="/archived-people">Archived people</Link>
      {mayStartNext && <Link to="/new-christmas">Start a new Christmas</Link>}
      <Link to="/settings">Settings</Link>
    </PlannerMenu>
  )
}
