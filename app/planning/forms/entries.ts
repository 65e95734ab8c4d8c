/** What was typed in a form, and what was stored in its place at the first key. */
export type Typed<Entries> = { [Field in keyof Entries]?: { entry: Entries[Field]; over: Entries[Field] } }

/**
 * What a form shows: what was typed over what is stored now. Where nothing was typed, it follows what others
 * save meanwhile.
 */
export function mergeEntries<Entries extends object>(stored: Entries, typed: Typed<Entries>) {
  const entries = { ...stored }
  /** The fields that somebody else changed after they were typed in here: saving would undo that unseen. */
  const changedElsewhere: (keyof Entries)[] = []
  for (const field in typed) {
    const edit = typed[field]
    if (!edit) continue
    entries[field] = edit.entry
    if (!isSame(edit.over, stored[field]) && !isSame(edit.entry, stored[field])) changedElsewhere.push(field)
  }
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

/** From now on what was typed in a field counts as a change of what is stored there now. */
export function keepTyped<Entries extends object>(
  typed: Typed<Entries>,
  stored: Entries,
  field: keyof Entries,
): Typed<Entries> {
  const edit = typed[field]
  return edit ? { ...typed, [field]: { ...edit, over: stored[field] } } : typed
}

/** What was typed since these entries were saved. */
export function typedSince<Entries extends object>(saved: Entries, typed: Typed<Entries>) {
  let since: Typed<Entries> = {}
  for (const field in typed) {
    const edit = typed[field]
    if (edit && formValuesDiffer(edit.entry, saved[field])) since = typeEntry(since, saved, field, edit.entry)
  }
  return since
}

/** What a form says at a field that two people write in, before the second takes the place of the first. */
export function overwriting<Entries>(field: keyof Entries, stored: Entries) {
  const now = stored[field]
  const meanwhile =
    now === '' ? 'is empty now' : typeof now === 'string' ? `now says “${now}”` : 'is not as you saw it'
  return `Somebody else changed this: it ${meanwhile}. Save again to put yours in its place.`
}

export const formValuesDiffer = (one: unknown, other: unknown) =>
  JSON.stringify(one) !== JSON.stringify(other)

/** An amount is the same however it is written. */
const isSame = (one: unknown, other: unknown) =>
  !formValuesDiffer(one, other) || (!!one && !!other && Number(one) === Number(other))
