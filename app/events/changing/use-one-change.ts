import { type FormEvent, useState } from 'react'
import { doubt, refuse } from '~/app/ui/fields/form'
import { useOnce } from '~/app/ui/use-once'
import { mayBeSaved } from './one-row'

/**
 * One change at a time, however often the button is pressed, and the advice when it failed. A form is answered that too,
 * for this field or for where it has its `FormProblem`.
 */
export function useOneChange(describeFailure: (error: unknown) => string, field: string | null = null) {
  const [isBusy, once] = useOnce()
  const [failure, setFailure] = useState<string | null>(null)

  /** Answers how to go on. A form tries again for as long as nobody knows whether the change is saved. */
  const attempt = (change: () => Promise<unknown>, done: () => void): Promise<() => unknown> =>
    change().then(
      () => () => {
        setFailure(null)
        done()
      },
      (error) => () => {
        const message = describeFailure(error)
        setFailure(message)
        return mayBeSaved(error) ? doubt(field, message, () => attempt(change, done)) : refuse(field, message)
      },
    )
  const run = async (...about: Parameters<typeof attempt>) => {
    const goOn = await once(() => {
      setFailure(null)
      return attempt(...about)
    })
    return goOn?.()
  }
  /** The same for a form, which leads to the field that was the reason. */
  const submit = async (
    { currentTarget: form }: FormEvent<HTMLFormElement>,
    ...about: Parameters<typeof attempt>
  ) => {
    const problem = await run(...about)
    const wrong = problem ? form.querySelector<HTMLInputElement>(':is(input, select):invalid') : null
    return wrong ? refuse(wrong.name, wrong.validationMessage) : problem
  }
  return { run, submit, isBusy, failure, forgetFailure: () => setFailure(null) }
}
