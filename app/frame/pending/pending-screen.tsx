/*
 * Draws the outline of the signed-in page while the real one is not ready: bar, status text,
 * loading blocks and bottom tabs. One `stage` value decides what the text says and whether the
 * button to try again is there. Two timers started on mount move that stage forward, and a third
 * watcher reloads the page when a lost connection returns. All three end when the screen is taken
 * away.
 */
import { PanelLeftOpen } from 'lucide-react'
import { useEffect, useState } from 'react'
import { usePage } from '~/app/core/routes/page-facts'
import { Button } from '~/app/ui/button'
import { BottomTabs } from '~/app/ui/page/bottom-tabs'
import { ListBlocks } from '~/app/ui/page/loading'
import { PlannerBlocks } from '~/app/ui/page/planner-blocks'
import { BrandBar } from '../brand-bar'
import { plannerThemeOf } from '../navigation/sections'
import { tabs } from '../navigation/tabs'
import { reloadWhenBackOnline } from './reload-when-back-online'

/**
 * Both delays count from mount, not from each other: the slow words appear after 1.7 seconds and
 * stay for 8 more, until 9.7.
 */
const PENDING_SLOW_MS = 1700
const PENDING_LONG_MS = 9700

const planner = 'Tovera is getting your private planner ready.'

const stages = {
  loading: ['Getting your lists ready…', planner],
  slow: ['Still working…', planner],
  long: [
    'Taking longer than usual',
    'Your planner has not been changed. You can safely try loading it again.',
  ],
} as const

/** What people see while their sign-in is found, or a guest is started: the page's outline, from the server's first answer on. */
export function AuthenticatedPendingScreen() {
  const [stage, setStage] = useState<keyof typeof stages>('loading')
  useEffect(() => {
    // `setTimeout` hands its third argument to `setStage`, so the timer sets the stage without a
    // closure.
    const slow = setTimeout(setStage, PENDING_SLOW_MS, 'slow')
    const long = setTimeout(setStage, PENDING_LONG_MS, 'long')
    // Its listeners sit on `window` and outlive this screen unless stopped; a later reconnect
    // would then reload a page that had already appeared.
    const stopWaiting = reloadWhenBackOnline()
    return () => {
      clearTimeout(slow)
      clearTimeout(long)
      stopWaiting()
    }
  }, [])
  const [headline, explanation] = stages[stage]
  const page = usePage()
  return (
    <div
      data-planner-theme={plannerThemeOf(page, 'christmas')}
      data-tov-density="compact"
      className="tov-review-design tov-boutique-shell"
    >
      <main id="main-content" tabIndex={-1} data-tov-master-screen>
        <BrandBar {...unready}>
          <Button variant="ghost" size="icon">
            <PanelLeftOpen />
          </Button>
        </BrandBar>
        <div className="page">
          <div role="status" aria-live="polite" aria-busy="true">
            <h1 className="font-bold">{headline}</h1>
            <p className="text-muted-foreground">{explanation}</p>
          </div>
          {stage === 'long' && (
            <Button variant="outline" onClick={() => location.reload()}>
              Try again
            </Button>
          )}
          <div aria-hidden="true" className="loading">
            {page.planner === 'christmas' || page.planner === 'birthday' ? <PlannerBlocks /> : <ListBlocks />}
          </div>
        </div>
      </main>
      <div {...unready}>
        <BottomTabs
          label="Primary navigation"
          tabs={tabs}
          isCurrent={({ section }) => section === page.section}
        />
      </div>
    </div>
  )
}

/** Shown where it will be. What was pressed now would be lost. */
const unready = { inert: true, 'aria-hidden': true }
