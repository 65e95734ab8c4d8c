/*
 * Checks which occasions the validation refuses and in what words, what it returns for those it
 * accepts, and which day an occasion is planned for next. The first two tables go through one
 * helper that fills in a name. The last passes a fixed today to withNextDay, so its results don't
 * depend on the clock.
 */
import { expect, test } from 'vitest'
import { withNextDay } from './form/automatic-date'
import { type UpcomingOccasionInput, validateUpcomingOccasionInput } from './occasion-input'

/**
 * The row is spread last, so a row about names can replace 'Party'.
 */
const check = (about: Partial<UpcomingOccasionInput>) =>
  validateUpcomingOccasionInput({ name: 'Party', ...about })

// Mother's Day without a date is refused as a repeat, since the type alone implies a yearly rule.
test.each<[string, Partial<UpcomingOccasionInput>]>([
  ['Add an occasion name.', { name: '  ' }],
  ['Occasion names must be 120 characters or fewer.', { name: 'x'.repeat(121) }],
  [
    'Choose a repeat option that matches this occasion.',
    { recurrenceRule: 'uk_fathers_day', occasionDate: '2026-06-21' },
  ],
  ['Add a date before making an occasion repeat every year.', { recurrenceRule: 'annual_fixed' }],
  ['Add a date before making an occasion repeat every year.', { occasionType: 'mothers_day' }],
  [
    "Yearly repeats for 29 February aren't available yet.",
    { recurrenceRule: 'annual_fixed', occasionDate: '2024-02-29' },
  ],
  ['That occasion date is not valid.', { occasionType: 'fathers_day', occasionDate: '21 June 2026' }],
  [
    'The date for this occasion is set automatically for the UK. Please use that date.',
    { occasionType: 'mothers_day', occasionDate: '2026-03-14' },
  ],
])('%s', (refusal, about) => expect(() => check(about)).toThrow(refusal))

// Only the listed fields are compared. The 122 characters of the first row pass because trimming
// comes before counting.
test.each<[Partial<UpcomingOccasionInput>, object]>([
  [
    { name: ` ${'x'.repeat(120)} ` },
    { cleanName: 'x'.repeat(120), occasionDate: null, occasionType: 'other' },
  ],
  [
    { occasionType: 'mothers_day', recurrenceRule: 'none', occasionDate: '2026-03-15' },
    { recurrenceRule: 'uk_mothering_sunday' },
  ],
  [{ occasionDate: '2024-02-29' }, { recurrenceRule: 'none' }],
])('what can be stored is: %#', (about, stored) => expect(check(about)).toMatchObject(stored))

// Seen from 20 February 2027, the 28th is still ahead, while the 14th has passed and moves to
// 2028.
test.each([
  ['the wedding day', 'annual_fixed', '2010-02-28', '2027-02-28'],
  ['a day that was this year', 'annual_fixed', '2010-02-14', '2028-02-14'],
  ['today', 'annual_fixed', '2027-02-20', '2027-02-20'],
  ['the day of what never comes again', 'none', '2010-02-28', '2010-02-28'],
] as const)('given %s, an occasion is planned for the next', (_what, recurrenceRule, occasionDate, planned) =>
  expect(withNextDay({ name: 'Anniversary', recurrenceRule, occasionDate }, '2027-02-20').occasionDate).toBe(
    planned,
  ),
)
