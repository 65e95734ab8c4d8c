import type { ReactNode } from 'react'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { getPlanName, getPlanPath } from './plan-timing'
import { getPlanningMode, type PlanningMode } from './planning-mode'

interface BackToPlanProps {
  /** The one this device works on, unless the page shows another. */
  plan?: PlanningMode
  children?: ReactNode
}

/** On top of a page that serves a plan. Its link names the plan, or says what is given. */
export function BackToPlan({ plan = getPlanningMode(), children }: BackToPlanProps) {
  return (
    <PageBar
      back={
        <BackLink to={getPlanPath(plan)}>
          {children ?? (
            <span>
              <span className="sr-only">Back to </span>
              {getPlanName(plan)}
            </span>
          )}
        </BackLink>
      }
    />
  )
}
