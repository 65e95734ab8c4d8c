import { useEntries } from '~/app/planning/forms/use-entries'
import type { Room } from '~/app/planning/records'
import { type PersonFormEntries, personFormEntries } from './person-form'

export type PersonForm = ReturnType<typeof usePersonForm>

export function usePersonForm(room?: Room) {
  const form = useEntries(personFormEntries(room))
  /** What ties a text control to its entry. */
  const text = (field: TextEntry) => ({
    value: form.entries[field],
    onChange: ({ target }: { target: { value: string } }) => form.enter(field, target.value),
  })
  return { ...form, text }
}

export type TextEntry = Exclude<keyof PersonFormEntries, 'card_colour' | 'birthday_non_leap_observance'>
