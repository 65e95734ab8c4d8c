/*
 * Feeds a person's record into the shared form saving as text entries, has them checked there, and
 * turns them back into a complete set of values before they reach the caller's submit function.
 */
import type { Room } from '~/app/planning/records'
import type { SaveResult } from '~/app/planning/saving/save-result'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import {
  type PersonFormEntries,
  type PersonFormValues,
  personFormEntries,
  personFormValues,
  validatePersonForm,
} from './person-form'

export type PersonForm = ReturnType<typeof usePersonForm>

export function usePersonForm(
  room: Room | undefined,
  onSubmit: (values: PersonFormValues) => Promise<SaveResult<unknown>>,
  onSaved: () => void,
) {
  const form = useFormSaving<PersonFormEntries>({
    stored: personFormEntries(room),
    check: validatePersonForm,
    // The room goes along with the entries because an age group, or a birth year without day and
    // month, has no entry of its own and would be saved as null.
    save: (entries) => onSubmit(personFormValues(entries, room)),
    onSaved,
  })
  /** What ties a text control to its entry. */
  const text = (field: TextEntry) => ({
    value: form.entries[field],
    name: field,
    onChange: ({ target }: { target: { value: string } }) => form.enter(field, target.value),
  })
  return { ...form, text }
}

type TextEntry = Exclude<keyof PersonFormEntries, 'card_colour' | 'birthday_non_leap_observance'>
