import type { ReactNode } from 'react'
import { getPlanName, getPlanPath } from '~/app/planning/plans/plan-timing'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import { BackLink } from '~/app/ui/page/page-bar'
import './plan-header.css'

interface PlanHeaderProps {
  plan: PlanningMode
  eyebrow: string
  title: string
  /** What can be done with the whole page. */
  action?: ReactNode
  children?: ReactNode
}

/** The title of a page that is made for being out shopping: it leaves the room to the list. */
export function PlanHeader({ plan, eyebrow, title, action, children }: PlanHeaderProps) {
  return (
    <header className="plan-header">
      <BackLink
        to={getPlanPath(plan)}
        aria-label={`Back to ${getPlanName(plan)}`}
        className="button"
        data-variant="outline"
        data-size="icon"
      />
      <div>
        <p>{eyebrow}</p>
        <h1 className="font-display text-planner">{title}</h1>
      </div>
      {action}
      {children && <p>{children}</p>}
    </header>
  )
}
