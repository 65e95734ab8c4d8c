import { type FormEvent, useRef, useState } from 'react'
import { refuse } from '~/app/ui/fields/form'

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
  /** The same for a form, which leads to the field that was the reason. */
  const submit = async (
    { currentTarget: form }: FormEvent<HTMLFormElement>,
    ...change: Parameters<typeof run>
  ) => {
    await run(...change)
    const wrong = [...form.querySelectorAll<HTMLInputElement>(':is(input, select):invalid')][0]
    return wrong && refuse(wrong.name, wrong.validationMessage)
  }
  return { run, submit, isBusy, failure, forgetFailure: () => setFailure(null) }
}
