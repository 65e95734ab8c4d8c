import { useRef, useState } from 'react'
import { conflictMessage } from '~/app/core/data-integrity/data-integrity'
import { useEntries } from '../forms/use-entries'
import { type ItemFormContext, type ItemFormPayload, isHandmadeForm } from './item-form-payload'
import {
  type ItemFormValues,
  itemFormValuesFromItem,
  type NewItemDefaults,
  newItemFormValues,
} from './item-form-values'
import { type ChosenFiles, type SaveOutcome, saveItemForm } from './save-item-form'
import { type ItemFormProblem, validateItemForm } from './validate-item-form'

export interface ItemFormOptions extends ItemFormContext, NewItemDefaults {
  householdId?: string
  /** Saves the gift and refreshes the lists. False, or an error, says that it may not have been saved. */
  onSubmit: (payload: ItemFormPayload) => Promise<unknown>
}

export type ItemForm = ReturnType<typeof useItemForm>

type Problem = Partial<ItemFormProblem> & Pick<ItemFormProblem, 'message'>

export function useItemForm(options: ItemFormOptions, onSaved: () => void) {
  const { mode, item, rooms } = options
  const stored = item ? itemFormValuesFromItem(item) : newItemFormValues(options)
  const { entries, enter, changedElsewhere, keepTyped } = useEntries(stored)
  const [files, setFiles] = useState<ChosenFiles>({ photo: null, receipt: null })
  const [problem, setProblem] = useState<Problem | null>(null)
  const [areDetailsOpen, openDetails] = useState(!!item || !!options.defaultNotes?.trim())
  const [state, setState] = useState<'syncing' | Exclude<SaveOutcome, 'saved'> | null>(null)
  const isRunning = useRef(false)
  const photoHouseholdId =
    item?.household_id ??
    options.householdId ??
    (rooms.find(({ id }) => entries.roomIds.includes(id)) ?? rooms[0])?.household_id

  const isHandmade = isHandmadeForm(mode, entries)

  async function save() {
    if (isRunning.current || state === 'unconfirmed') return
    const found: Problem | null = validateItemForm(entries, mode) ?? findOverwriting()
    setProblem(found)
    if (found?.field && found.field !== 'name') openDetails(true)
    if (found) return
    isRunning.current = true
    setState('syncing')
    const outcome = await saveItemForm({ ...options, entries, files, photoHouseholdId })
    isRunning.current = false
    if (outcome === 'saved') return onSaved()
    setState(outcome)
    setProblem(outcomeProblems[outcome])
  }

  /** What was typed over somebody else's change is saved at the second press. */
  function findOverwriting() {
    if (!changedElsewhere) return null
    keepTyped()
    return state === 'overtaken' ? null : outcomeProblems.overtaken
  }

  function change<Field extends keyof ItemFormValues>(field: Field, value: ItemFormValues[Field]) {
    enter(field, value)
    if (problem?.field) setProblem(null)
  }

  return {
    mode,
    item,
    rooms,
    entries,
    files,
    photoHouseholdId,
    isHandmade,
    isBought: entries.status === 'bought',
    state,
    isSaving: state === 'syncing',
    problem,
    setProblem,
    areDetailsOpen,
    openDetails,
    save,
    /** Somebody looked: the gift is not in the list. */
    confirmNotSaved() {
      setState(null)
      setProblem(null)
    },
    choose: (chosen: Partial<ChosenFiles>) => setFiles((before) => ({ ...before, ...chosen })),
    enter: change,
    /** What ties a text field to its entry. */
    text: (field: TextEntry) => ({
      value: entries[field],
      'aria-invalid': problem?.field === field || undefined,
      onChange: ({ target }: { target: { value: string } }) => change(field, target.value),
    }),
    tick: (field: TickEntry) => ({
      checked: entries[field],
      onChange: ({ target }: { target: { checked: boolean } }) => change(field, target.checked),
    }),
  }
}

type EntryOf<Value> = {
  [Field in keyof ItemFormValues]: ItemFormValues[Field] extends Value ? Field : never
}[keyof ItemFormValues]
type TextEntry = Exclude<EntryOf<string>, 'status' | 'occasion' | 'recipientMode'>
type TickEntry = EntryOf<boolean>

const outcomeProblems = {
  failed: null,
  unconfirmed: {
    message: "We couldn't confirm that this gift was saved. Check your gift list before trying again.",
  },
  overtaken: { message: conflictMessage },
}
