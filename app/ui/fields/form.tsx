import {
  type ComponentProps,
  createContext,
  type FormEvent,
  type RefObject,
  use,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react'
import { toast } from '../notices/toast'
import { FieldError } from './field-error'
import { isHalfTyped } from './half-typed'
import { type Again, useSendAgain } from './use-send-again'

/** Why a form can't be sent, and the name of the field where that can be put right. */
export interface Refusal {
  message: string
  field?: PropertyKey | null
}

interface FormProps extends Omit<ComponentProps<'form'>, 'ref' | 'onSubmit'> {
  ref?: RefObject<HTMLFormElement | null>
  /** For a form whose reasons are found elsewhere. */
  problem?: Refusal | null
  /** It turned out to be saved, whatever became of the answer. */
  isSaved?: boolean
  /** May answer what has to be put right first. Not called while a date is half typed. */
  onSubmit: (event: FormEvent<HTMLFormElement>) => unknown
}

/**
 * A form that leads to what it refuses: the field comes to the middle of the view with the focus, and says why directly
 * below. A reason without a field stands where the form has its `FormProblem`.
 *
 *     <Form onSubmit={() => (name.trim() ? save(name) : refuse('name', 'Add a name.'))}>
 */
export function Form({ ref, problem: given = null, isSaved, onSubmit, onInput, ...props }: FormProps) {
  const own = useRef<HTMLFormElement>(null)
  const form = ref ?? own
  const [answered, answer] = useState<Refused | null>(null)
  const [isShown, setShown] = useState(false)
  const problem = given ?? (isSaved && answered?.isInDoubt ? null : answered)
  useLayoutEffect(() => {
    const field = problem?.field == null ? null : refusedField(form.current)
    setShown(!!field)
    field?.focus({ preventScroll: true })
    field?.scrollIntoView({ block: 'center' })
    // With large text, it reaches further down than the field in the middle leaves room for.
    if (field) form.current?.querySelector('.field-error')?.scrollIntoView({ block: 'nearest' })
  }, [problem, form])

  const sent = useRef<FormEvent<HTMLFormElement>>(null)
  /** Whether whoever leaves has to hear that something may be missing, also when they have typed on. */
  const mayBeMissing = useRef(false)
  const leave = useEffectEvent(() => mayBeMissing.current && !isSaved && tellMissing())
  useEffect(() => () => void leave(), [])
  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    if (isHalfTyped(event.currentTarget)) return
    sent.current = event
    answer(null)
    answer(await send(event))
  }

  function hear(outcome?: unknown) {
    const refusal = outcome instanceof Refused ? outcome : null
    mayBeMissing.current = !!refusal?.isInDoubt
    return refusal
  }

  async function send(event: FormEvent<HTMLFormElement>) {
    hear()
    const refusal = hear(await onSubmit(event))
    // Whoever has closed the form, or opened another page, can't read it there.
    if (refusal && !form.current) tellMissing()
    return refusal
  }

  async function submitAgain() {
    const button = form.current?.querySelector<HTMLButtonElement>('button:not([type="button"])')
    // What nobody could send now waits.
    const outcome = button?.disabled || !sent.current ? answered : await send(sent.current)
    return () => outcome
  }
  // What somebody has to read first waits until they send it themselves.
  const isInDoubt = !given && !!answered?.isInDoubt
  useSendAgain(form, isInDoubt ? (answered?.again ?? submitAgain) : null, (outcome) => {
    const next = hear(outcome)
    // What stands there doesn't flicker, and takes no focus.
    if (next?.message !== answered?.message) answer(next)
  })

  const forget = () => answer(hear())

  return (
    <RefusalContext value={{ problem, isShown, isInDoubt, forget }}>
      <form
        noValidate
        ref={form}
        onSubmit={submit}
        onInput={(event) => {
          answer(null)
          onInput?.(event)
        }}
        // Whoever chooses something else sends it once they have chosen. A button with `form=""` only stands here.
        onClickCapture={({ target }) => {
          const button = target instanceof Element && target.closest('button')
          if (answered?.isInDoubt && button && button.form === form.current) answer(null)
        }}
        {...props}
      />
    </RefusalContext>
  )
}

const tellMissing = () =>
  toast.error('What you saved last may be missing', {
    description: "Look whether it's there, and save it once more if it isn't.",
  })

/** For what a form calls when it is sent: leads to this field, if there is one, and says why. */
export const refuse = (field: PropertyKey | null, message: string) => new Refused(field, message)

/**
 * The same where the answer got lost. It is done again until there is one, so doing it twice has to do it once. What is
 * done is given, or else the form is sent as it is.
 */
export const doubt = (field: PropertyKey | null, message: string, again?: Again) =>
  new Refused(field, message, true, again)

class Refused implements Refusal {
  constructor(
    readonly field: PropertyKey | null,
    readonly message: string,
    readonly isInDoubt = false,
    readonly again?: Again,
  ) {}
}

/** Of several choices, the first takes the focus. */
function refusedField(form: HTMLFormElement | null) {
  const field = form?.querySelector<HTMLElement>('[aria-invalid="true"], [data-refused]')
  return field?.matches('[data-refused]') ? field.querySelector<HTMLElement>('button, input') : field
}

interface RefusalState {
  problem: Refusal | null
  isShown: boolean
  isInDoubt: boolean
  forget: () => void
}

const RefusalContext = createContext<Partial<RefusalState>>({})

/** What the form around a field has against it. */
export function useRefusal(field: string | undefined) {
  const { problem } = use(RefusalContext)
  return field !== undefined && problem?.field === field ? problem.message : undefined
}

/** Whether the form around it does by itself again what had no answer, and how to say that somebody has looked. */
export const useDoubt = (): Pick<Partial<RefusalState>, 'isInDoubt' | 'forget'> => use(RefusalContext)

/** The place of reasons that no field shows, above the buttons of a form. They come into view as they appear. */
export function FormProblem() {
  const { problem, isShown } = use(RefusalContext)
  const said = isShown ? null : problem
  const reason = useRef<HTMLParagraphElement>(null)
  useLayoutEffect(() => {
    if (said) reason.current?.scrollIntoView({ block: 'nearest' })
  }, [said])
  return (
    said && (
      <FieldError ref={reason} className="mt-0">
        {said.message}
      </FieldError>
    )
  )
}
