/** What was typed in a form, and what was stored in its place at the first key. */
export type Typed<Entries> = { [Field in keyof Entries]?: { entry: Entries[Field]; over: Entries[Field] } }

/**
 * What a form shows: what was typed over what is stored now. Where nothing was typed, it follows what others
 * save meanwhile.
 */
export function mergeEntries<Entries extends object>(stored: Entries, typed: Typed<Entries>) {
  const entries = { ...stored }
  let changedElsewhere = false
  for (const field in typed) {
    const edit = typed[field]
    if (!edit) continue
    entries[field] = edit.entry
    changedElsewhere ||=
      formValuesDiffer(edit.over, stored[field]) && formValuesDiffer(edit.entry, stored[field])
  }
  /** Somebody else changed a field that was typed in here: saving now would undo their change unseen. */
  return { entries, changedElsewhere }
}

export const typeEntry = <Entries extends object, Field extends keyof Entries>(
  typed: Typed<Entries>,
  stored: Entries,
  field: Field,
  entry: Entries[Field],
): Typed<Entries> => {
  const before = typed[field]
  return { ...typed, [field]: { entry, over: before ? before.over : stored[field] } }
}

/** From now on what was typed counts as a change of what is stored now. */
export function keepTyped<Entries extends object>(typed: Typed<Entries>, stored: Entries) {
  const kept = { ...typed }
  for (const field in kept) {
    const edit = kept[field]
    if (edit) kept[field] = { ...edit, over: stored[field] }
  }
  return kept
}

export const formValuesDiffer = (one: unknown, other: unknown) =>
  JSON.stringify(one) !== JSON.stringify(other)
