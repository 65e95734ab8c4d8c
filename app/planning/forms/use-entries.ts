import { useState } from 'react'

type Edits<Entries> = { [Field in keyof Entries]?: { typed: Entries[Field]; over: Entries[Field] } }

/**
 * What somebody changes in a form, over what is stored. When others change the stored values meanwhile, the
 * form follows them wherever nothing was typed.
 */
export function useEntries<Entries extends object>(stored: Entries) {
  const [edits, setEdits] = useState<Edits<Entries>>({})
  const entries = { ...stored }
  let changedElsewhere = false
  for (const field in edits) {
    const edit = edits[field]
    if (!edit) continue
    entries[field] = edit.typed
    changedElsewhere ||=
      formValuesDiffer(edit.over, stored[field]) && formValuesDiffer(edit.typed, stored[field])
  }
  return {
    entries,
    /** Somebody else changed a field that was typed in here: saving now would undo their change unseen. */
    changedElsewhere,
    enter: <Field extends keyof Entries>(field: Field, typed: Entries[Field]) =>
      setEdits((before) => ({ ...before, [field]: { typed, over: before[field]?.over ?? stored[field] } })),
    /** From now on what was typed counts as a change of what is stored now. */
    keepTyped: () =>
      setEdits((before) => {
        const after = { ...before }
        for (const field in after) {
          const edit = after[field]
          if (edit) after[field] = { ...edit, over: stored[field] }
        }
        return after
      }),
  }
}

export const formValuesDiffer = (one: unknown, other: unknown) =>
  JSON.stringify(one) !== JSON.stringify(other)
