/*
 * Gives inputs their value and change handler by field name, so that text and tick fields write
 * straight into the form entries.
 */
import type { ItemFormValues } from './item-form-values'

interface Form {
  entries: ItemFormValues
  enter: <Field extends keyof ItemFormValues>(field: Field, entry: ItemFormValues[Field]) => void
}

/** What ties the fields of a gift form to their entries. */
export const tieFields = ({ entries, enter }: Form) => ({
  text: (field: TextEntry) => ({
    value: entries[field],
    name: field,
    onChange: ({ target }: { target: { value: string } }) => enter(field, target.value),
  }),
  tick: (field: TickEntry) => ({
    checked: entries[field],
    onChange: ({ target }: { target: { checked: boolean } }) => enter(field, target.checked),
  }),
})

/**
 * Fields of another type become never and drop out of the union, leaving the names that fit.
 */
type EntryOf<Value> = {
  [Field in keyof ItemFormValues]: ItemFormValues[Field] extends Value ? Field : never
}[keyof ItemFormValues]
/**
 * These three accept only certain words, while a text input could enter anything.
 */
type TextEntry = Exclude<EntryOf<string>, 'status' | 'occasion' | 'recipientMode'>
type TickEntry = EntryOf<boolean>
