/*
 * Covers the way of a birthday and of a whole person through the form: text to parts, stored
 * person to entries, entries back to values, and the messages for what can't be saved. Most cases
 * start from one example person and change a single thing, so a failure points at that change.
 */
import { expect, test } from 'vitest'
import { person } from '~/tests/examples'
import { addSlashes, formatBirthdayInput, parseBirthdayInput } from './birthday-input'
import { personFormEntries, personFormValues, validatePersonForm } from './person-form'

const format = "Use DD/MM/YYYY, or DD/MM if you don't know the year."
const noSuchDay = 'Enter a valid calendar date.'
/**
 * Read from the clock, so the cases at the upper limit hold in any year: this year is accepted and
 * the next one refused.
 */
const thisYear = new Date().getFullYear()

// "29/02" passes because a leap year stands in for the missing one, while 2023 makes the same day
// impossible.
test.each([
  ['', null],
  ['1/2', null],
  ['29/02', null],
  ['29/02/2024', null],
  [`01/01/${thisYear}`, null],
  ['29/02/2023', noSuchDay],
  ['31/04/2000', noSuchDay],
  ['00/05', noSuchDay],
  ['13/13', noSuchDay],
  ['1-2-2000', format],
  ['1/2/90', format],
  ['01/01/1899', 'Enter a realistic birth year.'],
  [`01/01/${thisYear + 1}`, 'Enter a realistic birth year.'],
])('the birthday "%s" is answered with %s', (text, error) =>
  expect(parseBirthdayInput(text).error).toBe(error),
)

// Feeds in one digit at a time, as a keyboard does: "14" stays as it is and "140" becomes "14/0".
// Text that ends in a slash has to come back unchanged, or deleting would get stuck there.
test('a birthday can be typed as digits alone, and deleted again', () => {
  const typed = [...'14031960'].reduce((text, digit) => addSlashes(text + digit), '')
  expect(typed).toBe('14/03/1960')
  expect(addSlashes('14/0')).toBe('14/0')
  expect(addSlashes('14/')).toBe('14/')
  expect(formatBirthdayInput({ birthday_day: 1, birthday_month: 2, birth_year: null })).toBe('01/02')
})

const mum = person({
  name: 'Mum',
  birthday_day: 29,
  birthday_month: 2,
  birth_year: 1960,
  birthday_non_leap_observance: 'feb28',
  budget: 12.5,
  pronouns: 'she/her',
  age_group: 'adult',
  inspiration_image: 'https://example.org/mum.jpg',
})

test('saving a person without a change keeps all that is known of them', () => {
  // Takes out the columns that the form isn't expected to return; the rest has to survive the
  // round trip, including pronouns and the age group.
  const { id, household_id, sort_order, archived, deletion_pending, deleted_at, delete_after, ...profile } =
    mum
  const { created_at, updated_at, is_kept_secret, ...columns } = profile
  expect(personFormValues(personFormEntries(mum), mum)).toEqual(columns)
})

// Clearing a known birthday clears its year too. Where only the year was known, the field was
// empty from the start, so an empty field keeps 1960.
test.each([
  ['cleared', mum, '', { birthday_day: null, birth_year: null, birthday_non_leap_observance: null }],
  [
    'typed without a year',
    mum,
    '28/02',
    { birthday_day: 28, birth_year: null, birthday_non_leap_observance: null },
  ],
  [
    'never known, but for the year',
    person({ birth_year: 1960 }),
    '',
    { birthday_day: null, birth_year: 1960 },
  ],
])('a birthday that is %s', (_what, room, birthday, saved) =>
  expect(personFormValues({ ...personFormEntries(room), birthday }, room)).toMatchObject(saved),
)

// The missing observance is a problem only because this person was born on 29 February.
test.each([
  [{ name: ' ' }, 'Give this person a name.'],
  [{ budget: '£30' }, 'Budget must be zero or more.'],
  [{ budget: '-1' }, 'Budget must be zero or more.'],
  [{ budget: ' 12.50 ' }, null],
  [
    { birthday_non_leap_observance: null },
    'Choose when to observe this birthday in years without 29 February.',
  ],
  [{ inspiration_image: 'mum.jpg' }, 'Photo link must start with http:// or https://'],
])('%o is answered with %s', (change, message) =>
  expect(validatePersonForm({ ...personFormEntries(mum), ...change })?.message ?? null).toBe(message),
)
