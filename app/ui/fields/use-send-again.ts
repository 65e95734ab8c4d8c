import { type RefObject, useEffect, useEffectEvent } from 'react'

/** Does something once more, and answers how to go on from there. */
export type Again = () => Promise<() => unknown>

/**
 * While a form is in doubt whether something was saved, does it again every few seconds, and tells the form what came
 * of it. There is nothing to do again once somebody types or presses something: then the outcome is left alone too.
 */
export function useSendAgain(
  form: RefObject<HTMLFormElement | null>,
  again: Again | null,
  onOutcome: (outcome: unknown) => void,
) {
  const isInDoubt = !!again
  const sendAgain = useEffectEvent(() => again?.())
  const goOn = useEffectEvent(onOutcome)
  useEffect(() => {
    if (!isInDoubt) return
    let isAwaited = true
    let isRunning = false
    const timer = setInterval(async () => {
      // What somebody put out of sight waits.
      if (isRunning || !navigator.onLine || !form.current?.checkVisibility()) return
      isRunning = true
      try {
        const settle = await sendAgain()
        if (isAwaited) goOn(settle?.())
      } finally {
        isRunning = false
      }
    }, 5_000)
    return () => {
      isAwaited = false
      clearInterval(timer)
    }
  }, [form, isInDoubt])
}
