import { useCallback, useRef, useState } from 'react'

/**
 * Does one thing at a time: a press while the last one's work still runs does nothing. Answers what the work answers.
 *
 *     const [isBusy, once] = useOnce()
 *     <Button busy={isBusy && 'Saving…'} onClick={() => once(save)}>
 */
export function useOnce() {
  const isRunning = useRef(false)
  const [isBusy, setBusy] = useState(false)
  const once = useCallback(async <Answer>(work: () => Promise<Answer>) => {
    if (isRunning.current) return
    isRunning.current = true
    setBusy(true)
    try {
      return await work()
    } finally {
      isRunning.current = false
      setBusy(false)
    }
  }, [])
  return [isBusy, once] as const
}
