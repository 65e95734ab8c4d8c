/*
 * Renders the planner menu of the birthdays home as a fixed list of links. The Christmas link also
 * sets the planning mode on click, so the mode changes along with the route.
 */
import { Link } from '@tanstack/react-router'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { PlannerMenu } from '~/app/ui/page/planner-menu'

export const BirthdayMenu = () => (
  <PlannerMenu name="Birthday menu" align="start">
    <Link to="/christmas" onClick={() => setPlanningMode('christmas')}>
      Christmas planner
    </Link>
    <Link to="/search" search={{ scope: 'birthday' }}>
      Gift Finder
    </Link>
    <Link to="/birthdays/history">Birthday history</Link>
    <Link to="/archived-people">Archived people</Link>
    <Link to="/settings">Settings</Link>
  </PlannerMenu>
)
