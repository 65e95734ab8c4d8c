import { moneyEntry } from '~/app/core/money/format-currency'
import { isCardColour } from '~/app/planning/people/avatar/card-colours'
import type { Room, RoomValues } from '~/app/planning/records'
import type { FormProblem } from '~/app/planning/saving/use-form-saving'
import { formatBirthdayInput, isLeapDay, parseBirthdayInput } from './birthday-input'

const textFields = [
  'relationship',
  'pronouns',
  'shops_to_avoid',
  'notes',
  'likes',
  'dislikes',
  'sizes',
  'favourite_colours',
  'favourite_brands',
  'interests',
  'gift_hints',
  'inspiration_image',
] as const

type TextField = (typeof textFields)[number]
type ChoiceField = 'card_colour' | 'birthday_non_leap_observance'

/** The form as it is filled in: a blank text means that nothing is recorded. */
export type PersonFormEntries = Record<'name' | 'birthday' | 'budget' | TextField, string> &
  Pick<Room, ChoiceField>

export const personFormEntries = (room?: Room): PersonFormEntries => ({
  ...eachText((field) => room?.[field] ?? ''),
  name: room?.name ?? '',
  birthday: room ? formatBirthdayInput(room) : '',
  budget: room && room.budget > 0 ? moneyEntry(room.budget) : '',
  card_colour: isCardColour(room?.card_colour) ? room.card_colour : null,
  birthday_non_leap_observance: room?.birthday_non_leap_observance ?? null,
})

/** What keeps the entries from being saved: the first thing to put right, and where. */
export function validatePersonForm(entries: PersonFormEntries): FormProblem<PersonFormEntries> | null {
  if (!entries.name.trim()) return { field: 'name', message: 'Give this person a name.' }
  const budget = Number(entries.budget)
  if (!Number.isFinite(budget) || budget < 0)
    return { field: 'budget', message: 'Budget must be zero or more.' }
  const { error } = parseBirthdayInput(entries.birthday)
  if (error) return { field: 'birthday', message: error }
  if (isLeapDay(entries.birthday) && !entries.birthday_non_leap_observance) {
    const message = 'Choose when to observe this birthday in years without 29 February.'
    return { field: 'birthday_non_leap_observance', message }
  }
  const link = entries.inspiration_image.trim()
  if (link && !/^https?:\/\/\S+$/i.test(link))
    return { field: 'inspiration_image', message: 'Photo link must start with http:// or https://' }
  return null
}

export type PersonFormValues = ReturnType<typeof personFormValues>

/** A complete set of what the form knows of a person, also of what it shows no control for. */
export function personFormValues(entries: PersonFormEntries, room?: Room) {
  const { day, month, year } = parseBirthdayInput(entries.birthday)
  return {
    ...eachText((field) => entries[field].trim() || null),
    name: entries.name.trim(),
    card_colour: entries.card_colour,
    budget: Number(entries.budget),
    age_group: room?.age_group || null,
    birthday_day: day,
    birthday_month: month,
    birth_year: year ?? (day ? null : yearWithoutBirthday(room)),
    birthday_non_leap_observance: isLeapDay(entries.birthday) ? entries.birthday_non_leap_observance : null,
  } satisfies RoomValues
}

/** Of some people only the year is known. The form has no place for it, and must not lose it. */
const yearWithoutBirthday = (room?: Room) =>
  (!room?.birthday_day && !room?.birthday_month && room?.birth_year) || null

const eachText = <Value>(read: (field: TextField) => Value) =>
  Object.fromEntries(textFields.map((field) => [field, read(field)])) as Record<TextField, Value>
