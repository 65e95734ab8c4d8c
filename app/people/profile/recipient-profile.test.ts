/*
 * Checks the profile facts and the summary line against example people: their order, the removal
 * of repeats, and the shortened or unknown values.
 */
import { expect, test } from 'vitest'
import { person } from '~/tests/examples'
import { profileFacts, summariseProfile } from './recipient-profile'

test('a profile is read in one order, and says nothing of what nobody recorded', () => {
  // The messy input is deliberate: three spellings of books become one label, the budget of 12.5
  // rounds to £13, and the stored code 13_15 reads as 14–18.
  const mum = person({
    relationship: ' Mum ',
    age_group: '13_15',
    birthday_day: 14,
    birthday_month: 3,
    budget: 12.5,
    interests: 'Books, books ;BOOKS',
    likes: 'Tea\nOld maps • Linen|Rust',
    shops_to_avoid: 'Corner shop, Market',
    notes: 'First line\nsecond line',
  })
  expect(profileFacts(mum)).toEqual([
    { caption: 'About them', labels: ['Mum', 'Age 14–18', 'Birthday: 14 March', 'Typical budget: £13'] },
    { caption: 'Likes & interests', labels: ['Books', 'Tea', 'Old maps', 'Linen', 'Rust'] },
    { caption: 'Shops to avoid', text: 'Corner shop · Market' },
    { caption: 'Gift notes', text: 'First line\nsecond line' },
  ])
  expect(summariseProfile(mum)).toBe('Birthday: 14 March · Books')
  expect([profileFacts(person()), summariseProfile(person())]).toEqual([[], 'Birthday not added'])
})

test('of a long list the first fourteen show, and an unknown age as it is stored', () => {
  const likes = Array.from({ length: 16 }, (_, number) => `Like ${number}`).join(',')
  // A budget of 0.4 is above zero, so it is still shown, though rounded to £0. The code teen is in
  // no band and appears unchanged.
  const [about, liked] = profileFacts(person({ likes, age_group: 'teen', budget: 0.4 }))
  expect(about?.labels).toEqual(['Age teen', 'Typical budget: £0'])
  expect(liked?.labels).toHaveLength(14)
})
