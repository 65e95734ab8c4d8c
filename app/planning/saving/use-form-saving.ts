import { useRef, useState } from 'react'
import { conflictMessage } from '~/app/core/data-integrity/data-integrity'
import { keepTyped, mergeEntries, type Typed, typeEntry } from '../forms/entries'
import { useHoldSheet } from '../forms/saving-sheet'
import type { SaveFailure, SaveResult } from './save-result'
import { goneMessage } from './use-saving'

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
  save: (entries: Entries) => Promise<SaveResult<unknown>>
  onSaved: () => void
}

/**
 * A form over something stored: keeps what is typed, checks it, warns before it undoes somebody else's change,
 * saves once however often it is pressed, and says what became of it. While it saves, its sheet stays open.
 */
export function useFormSaving<Entries extends object>(options: FormOptions<Entries>) {
  const { stored, check, save, onSaved } = options
  const [typed, setTyped] = useState<Typed<Entries>>({})
  const [problem, setProblem] = useState<FormProblem<Entries> | null>(null)
  const [state, setState] = useState<'syncing' | SaveFailure['why'] | null>(null)
  const isRunning = useRef(false)
  const { entries, changedElsewhere } = mergeEntries(stored, typed)
  useHoldSheet(state === 'syncing')

  /** What was typed over somebody else's change is saved at the second press. */
  function findOverwriting() {
    if (!changedElsewhere) return null
    setTyped(keepTyped(typed, stored))
    return state === 'overtaken' ? null : { message: conflictMessage }
  }

  function fail(result: SaveFailure) {
    setState(result.why)
    const message = messages[result.why] ?? result.message
    setProblem(message ? { message } : null)
  }

  return {
    entries,
    enter<Field extends keyof Entries>(field: Field, entry: Entries[Field]) {
      setTyped((before) => typeEntry(before, stored, field, entry))
      if (problem?.field) setProblem(null)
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
    async submit() {
      if (isRunning.current) return
      const found = check?.(entries) ?? findOverwriting()
      setProblem(found)
      if (found) return
      isRunning.current = true
      setState('syncing')
      const result = await save(entries)
      isRunning.current = false
      if (result.ok) return onSaved()
      fail(result)
    },
    /** Saves something else that the form holds. The form stays open; null while another save runs. */
    async saveBesides<Answer extends { error: string | null }>(work: () => Promise<Answer>) {
      if (isRunning.current) return null
      isRunning.current = true
      setProblem(null)
      setState('syncing')
      const answer = await work()
      isRunning.current = false
      setState(null)
      if (answer.error) fail({ ok: false, why: 'failed', message: answer.error })
      return answer
    },
  }
}

const messages: Partial<Record<SaveFailure['why'], string>> = {
  overtaken: conflictMessage,
  gone: goneMessage,
}
