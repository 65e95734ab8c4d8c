/*
 * Shows a waiting message that changes twice as time passes and finally offers a reload. Two
 * timers start with the screen and set the stage, which picks the texts and decides whether the
 * button is there. Leaving the screen clears both timers and stops the wait for a connection.
 */
import { useEffect, useState } from 'react'
import { Button } from '~/app/ui/button'
import { PlainPage } from '../document/plain-page'
import { reloadWhenBackOnline } from './reload-when-back-online'

export const PENDING_SLOW_MS = 1700
/**
 * Counted from the start as well, not from the slow stage, so this one follows 8 seconds after it.
 */
export const PENDING_LONG_MS = 9700

const planner = 'Tovera is getting your private planner ready.'

const stages = {
  loading: ['Getting your lists ready…', planner],
  slow: ['Still working…', planner],
  long: [
    'Taking longer than usual',
    'Your planner has not been changed. You can safely try loading it again.',
  ],
} as const

/** What people see while their sign-in is found, or a guest is started. */
export function AuthenticatedPendingScreen() {
  const [stage, setStage] = useState<keyof typeof stages>('loading')
  useEffect(() => {
    // `setTimeout` hands its third argument to `setStage`.
    const slow = setTimeout(setStage, PENDING_SLOW_MS, 'slow')
    const long = setTimeout(setStage, PENDING_LONG_MS, 'long')
    const stopWaiting = reloadWhenBackOnline()
    return () => {
      clearTimeout(slow)
      clearTimeout(long)
      stopWaiting()
    }
  }, [])
  const [headline, explanation] = stages[stage]
  return (
    <PlainPage>
      <div role="status" aria-live="polite" aria-busy="true" className="pt-12 pb-6">
        <p className="font-bold">{headline}</p>
        <p className="text-muted-foreground">{explanation}</p>
      </div>
      {stage === 'long' && (
        <Button variant="outline" onClick={() => location.reload()}>
          Try again
        </Button>
      )}
    </PlainPage>
  )
}
