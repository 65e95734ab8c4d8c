import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { getPlanPath } from './plan-timing'
import { getPlanningMode, type PlanningMode } from './planning-mode'
import '~/app/ui/notices/all-sorted.css'

interface CompletionPauseProps {
  title: string
  icon?: ReactNode
  /** The plan to go back to: the one this device works on, unless the page shows another. */
  plan?: PlanningMode
  children: ReactNode
  /** Goes on with what is left, where there is something left. */
  onContinue: (() => void) | false
}

/** After a piece of work: nobody has to go on at once. */
export function CompletionPause({
  title,
  icon,
  plan = getPlanningMode(),
  children,
  onContinue,
}: CompletionPauseProps) {
  return (
    <div className="all-sorted parcel">
      {icon}
      <h2 className="font-display text-empty">{title}</h2>
      <p>{children}</p>
      <div>
        <Button size="lg" asChild>
          <Link to={getPlanPath(plan)}>Done for now</Link>
        </Button>
        {onContinue && (
          <Button size="lg" variant="outline" onClick={onContinue}>
            Next useful thing
          </Button>
        )}
      </div>
    </div>
  )
}
