import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { getPlanName, getPlanPath } from './plan-timing'
import { getPlanningMode } from './planning-mode'

/** On top of a page that serves the plan this device works on. */
export function BackToPlan() {
  const mode = getPlanningMode()
  return (
    <PageBar
      back={
        <BackLink to={getPlanPath(mode)}>
          <span>
            <span className="sr-only">Back to </span>
            {getPlanName(mode)}
          </span>
        </BackLink>
      }
    />
  )
}
