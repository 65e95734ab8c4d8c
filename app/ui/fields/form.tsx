import {
  type ComponentProps,
  createContext,
  type FormEvent,
  type RefObject,
  use,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { FieldError } from './field-error'
import { isHalfTyped } from './half-typed'
import { useSendAgain } from './use-send-again'

/** Why a form can't be sent, and the name of the field where that can be put right. */
export interface Refusal {
  message: string
  field?: PropertyKey
}

interface FormProps extends Omit<ComponentProps<'form'>, 'ref' | 'onSubmit'> {
  ref?: RefObject<HTMLFormElement | null>
  /** For a form whose reasons are found elsewhere. */
  problem?: Refusal | null
  /** May answer what has to be put right first. Not called while a date is half typed. */
  onSubmit: (event: FormEvent<HTMLFormElement>) => unknown
}

/**
 * A form that leads to what it refuses: the field comes to the middle of the view with the focus, and says why directly
 * below. A reason without a field stands where the form has its `FormProblem`.
 *
 *     <Form onSubmit={() => (name.trim() ? save(name) : refuse('name', 'Add a name.'))}>
 */
export function Form({ ref, problem: given = null, onSubmit, onInput, ...props }: FormProps) {
  const own = useRef<HTMLFormElement>(null)
  const form = ref ?? own
  const [answered, answer] = useState<Refused | null>(null)
  const [isShown, setShown] = useState(false)
  const problem = given ?? answered
  useLayoutEffect(() => {
    const field = problem?.field === undefined ? null : refusedField(form.current)
    setShown(!!field)
    field?.focus({ preventScroll: true })
    field?.scrollIntoView({ block: 'center' })
  }, [problem, form])

  const sending = useSendAgain(form, !!answered?.isInDoubt)

  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    if (isHalfTyped(event.currentTarget)) return
    // What stands there while the form is sent again by itself doesn't flicker, and takes no focus.
    const before = sending.isAgain() ? answered : null
    answer(before)
    const outcome = await sending.untilDone(onSubmit(event))
    const next = outcome instanceof Refused ? outcome : null
    answer((now) => (now && now === before && now.message === next?.message ? now : next))
  }

  return (
    <RefusalContext value={{ problem, isShown }}>
      <form
        noValidate
        ref={form}
        onSubmit={submit}
        onInput={(event) => {
          answer(null)
          onInput?.(event)
        }}
        // Whoever chooses something else sends it once they have chosen.
        onClickCapture={({ target }) =>
          answered?.isInDoubt && target instanceof Element && target.closest('button') && answer(null)
        }
        {...props}
      />
    </RefusalContext>
  )
}

/** For what a form calls when it is sent: leads to this field, if there is one, and says why. */
export const refuse = (field: PropertyKey | null, message: string) => new Refused(field, message)

/** The same where the answer got lost. The form is sent again by itself, so doing that twice has to do it once. */
export const doubt = (field: PropertyKey | null, message: string) => new Refused(field, message, true)

class Refused implements Refusal {
  readonly field: PropertyKey | undefined
  readonly message: string
  readonly isInDoubt: boolean

  constructor(field: PropertyKey | null, message: string, isInDoubt = false) {
    this.field = field ?? undefined
    this.message = message
    this.isInDoubt = isInDoubt
  }
}

/** Of several choices, the first takes the focus. */
function refusedField(form: HTMLFormElement | null) {
  const field = form?.querySelector<HTMLElement>('[aria-invalid="true"], [data-refused]')
  return field?.matches('[data-refused]') ? field.querySelector<HTMLElement>('button, input') : field
}

const RefusalContext = createContext<{ problem: Refusal | null; isShown: boolean }>({
  problem: null,
  isShown: false,
})

/** What the form around a field has against it. */
export function useRefusal(field: string | undefined) {
  const { problem } = use(RefusalContext)
  return field !== undefined && problem?.field === field ? problem.message : undefined
}

/** The place of reasons that no field shows, above the buttons of a form. */
export function FormProblem() {
  const { problem, isShown } = use(RefusalContext)
  return problem && !isShown && <FieldError className="mt-0">{problem.message}</FieldError>
}
