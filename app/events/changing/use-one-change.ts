import { type FormEvent, useRef, useState } from 'react'
import { isHalfTyped } from '~/app/ui/fields/half-typed'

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
  /** The same for a form. Where a field was the reason, the browser leads to it and says why. */
  const submit = async (event: FormEvent<HTMLFormElement>, ...change: Parameters<typeof run>) => {
    event.preventDefault()
    const form = event.currentTarget
    if (isHalfTyped(form)) return
    await run(...change)
    form.reportValidity()
  }
  return { run, submit, isBusy, failure, forgetFailure: () => setFailure(null) }
}
