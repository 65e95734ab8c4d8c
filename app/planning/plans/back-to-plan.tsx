import type { ReactNode } from 'react'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { getPlanName, getPlanPath } from './plan-timing'
import { getPlanningMode } from './planning-mode'

/** On top of a page that serves the plan this device works on. Its link names the plan, or says what is given. */
export function BackToPlan({ children }: { children?: ReactNode }) {
  const mode = getPlanningMode()
  return (
    <PageBar
      back={
        <BackLink to={getPlanPath(mode)}>
          {children ?? (
            <span>
              <span className="sr-only">Back to </span>
              {getPlanName(mode)}
            </span>
          )}
        </BackLink>
      }
    />
  )
}
