import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { getPlanPath } from './plan-timing'
import { getPlanningMode } from './planning-mode'

interface CompletionPauseProps {
  title: string
  icon?: ReactNode
  children: ReactNode
  /** Goes on with what is left, where there is something left. */
  onContinue: (() => void) | false
}

/** After a piece of work: nobody has to go on at once. */
export function CompletionPause({ title, icon, children, onContinue }: CompletionPauseProps) {
  return (
    <div className="rounded-surface bg-muted p-5">
      {icon}
      <h2 className="font-display text-empty">{title}</h2>
      <p className="mt-1">{children}</p>
      <div className="mt-5 flex flex-wrap gap-3 *:grow *:px-4">
        <Button size="lg" asChild>
          <Link to={getPlanPath(getPlanningMode())}>Done for now</Link>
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
