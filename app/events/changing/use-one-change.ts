import { useRef, useState } from 'react'

/** One change at a time, however often the button is pressed, and the advice when it failed. */
export function useOneChange(describeFailure: (error: unknown) => string) {
  const isRunning = useRef(false)
  const [isBusy, setBusy] = useState(false)
  const [failure, setFailure] = useState<string | null>(null)
  const run = async (change: () => Promise<unknown>, done: () => void) => {
    if (isRunning.current) return
    isRunning.current = true
    setBusy(true)
    setFailure(null)
    try {
      await change()
      done()
    } catch (error) {
      setFailure(describeFailure(error))
    } finally {
      isRunning.current = false
      setBusy(false)
    }
  }
  return { run, isBusy, failure, forgetFailure: () => setFailure(null) }
}
