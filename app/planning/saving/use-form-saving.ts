import { useMemo, useRef, useState } from 'react'
import { conflictMessage } from '~/app/core/data-integrity/data-integrity'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { doubt, refuse } from '~/app/ui/fields/form'
import { keepTyped, mergeEntries, overwriting, type Typed, typedSince, typeEntry } from '../forms/entries'
import { useHoldSheet } from '../forms/hold-sheet'
import { unconfirmedMessage, waitingMessage } from './not-saved'
import type { SaveFailure, SaveResult } from './save-result'

/** What keeps a form from being saved, and the field where it can be put right. */
export interface FormProblem<Entries> {
  message: string
  field?: keyof Entries
}

interface FormOptions<Entries> {
  /** What the fields say where nothing was typed. It may change while the form is open. */
  stored: Entries
  /** The first thing to put right. */
  check?: (entries: Entries) => FormProblem<Entries> | null
  /** Asked for once more after a lost answer, it must not do the same thing twice. */
  save: (entries: Entries) => Promise<SaveResult<unknown>>
  /** What it says, and where, before the advice when that didn't work. */
  failed?: FormProblem<Entries>
  /** Left out, the form stays open, and shows what is stored by then. */
  onSaved?: () => void
}

export type FormSaving = ReturnType<typeof useFormSaving>

/**
 * A form over something stored: keeps what is typed, checks it, warns before it undoes somebody else's change,
 * saves once however often it is pressed, and says what became of it. While it saves, its sheet stays open.
 */
export function useFormSaving<Entries extends object>(options: FormOptions<Entries>) {
  const { stored, check, save, failed, onSaved } = options
  const [typed, setTyped] = useState<Typed<Entries>>({})
  const [found, setProblem] = useState<FormProblem<Entries> | null>(null)
  const [state, setState] = useState<'syncing' | SaveFailure['why'] | null>(null)
  const isRunning = useRef(false)
  const { entries, changedElsewhere } = mergeEntries(stored, typed)
  useHoldSheet(state === 'syncing')

  // Somebody was faster, and what they wrote has come in since: that says more than that they were.
  const [field] = found?.message === conflictMessage ? changedElsewhere : []
  const theirs = field === undefined ? undefined : overwriting(field, stored)
  const problem = useMemo(
    () => (field !== undefined && theirs ? { field, message: theirs } : found),
    [field, theirs, found],
  )

  const isRead = (field: keyof Entries) =>
    problem?.field === field && problem.message === overwriting(field, stored)

  /** What was typed over somebody else's change is saved at the second press, once it was read. */
  function findOverwriting() {
    const read = changedElsewhere.find(isRead)
    if (read !== undefined) setTyped(keepTyped(typed, stored, read))
    const next = changedElsewhere.find((field) => field !== read)
    return next === undefined ? null : { field: next, message: overwriting(next, stored) }
  }

  /** What became of a save, for the form around the fields. That asks for it again while nobody knows. */
  function settle(result: SaveResult<unknown>, save: () => Promise<SaveResult<unknown>>): unknown {
    if (result.ok) {
      if (onSaved) return onSaved()
      setTyped((now) => typedSince(entries, now))
      return setState(null)
    }
    setState(result.why)
    const message = messageOf(result, failed?.message)
    const field = failed?.field ?? null
    if (result.why === 'waiting') return doubt(field, message)
    if (result.why !== 'unconfirmed') {
      setProblem({ ...failed, message })
      return refuse(field, message)
    }
    const finish = result.finish ?? save
    return doubt(field, message, async () => {
      const result = await finish()
      return () => settle(result, finish)
    })
  }

  return {
    entries,
    enter<Field extends keyof Entries>(field: Field, entry: Entries[Field]) {
      setTyped((before) =>
        typeEntry(isRead(field) ? keepTyped(before, stored, field) : before, stored, field, entry),
      )
      if (found?.field) setProblem(null)
    },
    /** Enters what was found meanwhile, over what stands there by then. */
    fillIn(fill: (now: Entries) => Entries) {
      setTyped((before) => {
        const now = mergeEntries(stored, before).entries
        const filled = fill(now)
        let next = before
        for (const field in filled) {
          if (filled[field] !== now[field]) next = typeEntry(next, stored, field, filled[field])
        }
        return next
      })
    },
    problem,
    setProblem,
    /** How the last save went, until the next. */
    state,
    forgetFailure() {
      setState(null)
      setProblem(null)
    },
    isSaving: state === 'syncing',
    /** For a `Form`, which is given the answer. */
    async submit() {
      if (isRunning.current) return
      const found = check?.(entries) ?? findOverwriting()
      setProblem(found)
      if (found) return
      isRunning.current = true
      setState('syncing')
      const result = await save(entries)
      isRunning.current = false
      return settle(result, () => save(entries))
    },
    /**
     * Saves something else that the form holds, and leaves it to that part to say how it went. The form stays open; null
     * while another save runs.
     */
    async saveBesides<Answer>(work: () => Promise<Answer>) {
      if (isRunning.current) return null
      isRunning.current = true
      setProblem(null)
      setState('syncing')
      const answer = await work()
      isRunning.current = false
      setState(null)
      return answer
    },
  }
}

/** The form alone speaks: whoever typed in it reads here what is the matter, and what to do. */
function messageOf({ why, error, message }: SaveFailure, failed?: string) {
  if (why === 'overtaken') return conflictMessage
  if (why === 'waiting') return waitingMessage
  if (why === 'unconfirmed') return message ?? unconfirmedMessage
  if (message && why !== 'gone') return message
  const general = failed ? 'Try again.' : "That wasn't saved. Try again."
  const advice = describeRecoveryAction(error, general, { inForm: true })
  return failed ? `${failed}. ${advice}` : advice
}
