/*
 * Follows a proposed gift from the answer to the rows that are saved. The tests fix what is
 * cleaned, dropped or refused on the way, and build their gifts with one helper.
 */
import { expect, test } from 'vitest'
import { buildReceivedGiftRows, notAmong } from './complete-wrap-up'
import { giftsToCheck } from './organise-received-gifts'
import { emptyProposal, normaliseReceivedGiftProposal } from './received-gift'

const gift = (giftName: string, about = {}) => ({ ...emptyProposal, giftName, ...about })

test('a gift is saved in one line a field, and only with a name', () => {
  expect(normaliseReceivedGiftProposal({ giftName: ' Bobble\n hat ', reaction: 'LOVED', brand: 7 })).toEqual(
    gift('Bobble hat', { reaction: 'loved' }),
  )
  expect(normaliseReceivedGiftProposal(gift('Hat', { reaction: 'ecstatic' }))?.reaction).toBe('')
  // Object(null) has no entries, and those of 'Hat' are its letters under 0, 1 and 2, so neither
  // has a giftName.
  for (const none of [null, 'Hat', {}, { giftName: ' \n' }])
    expect(normaliseReceivedGiftProposal(none)).toBeNull()
  // Half an emoji can't be saved.
  expect(normaliseReceivedGiftProposal({ giftName: `${'a'.repeat(179)}🎁` })?.giftName).toBe('a'.repeat(179))
})

test('no more is taken over than can be checked', () => {
  // One of the 36 gifts and one of the 9 warnings are blank. That 'Gift 0' comes first and 30
  // remain shows that blanks go before the cut.
  const gifts = [gift(' '), ...Array.from({ length: 35 }, (_, place) => gift(`Gift ${place}`))]
  const warnings = [' ', ...Array.from({ length: 8 }, (_, place) => `Check ${place}`)]
  const found = giftsToCheck({ ok: true, gifts, warnings, message: ' ' })
  expect([found.gifts.length, found.gifts[0]?.giftName, found.warnings.length, found.message]).toEqual([
    30,
    'Gift 0',
    6,
    undefined,
  ])
  expect(() => giftsToCheck({ ok: false })).toThrow('Could not organise those gifts.')
})

test('what is left empty is saved as unknown, for a year that can be', () => {
  const rows = (year: number) =>
    buildReceivedGiftRows('home', 'beth', year, [gift('Hat'), gift('')], 'manual')
  expect(rows(2027)).toMatchObject([{ gift_name: 'Hat', giver_name: null, reaction: null, notes: null }])
  // The last of these lies within the range but isn't a whole year.
  for (const year of [2019, 2101, 2027.5]) expect(() => rows(year)).toThrow('Birthday year is invalid.')
})

test('gifts that somebody else has noted already are not asked for again', () => {
  const known = [
    { gift_name: 'lego', giver_name: 'Sam' },
    { gift_name: 'Hat', giver_name: null },
  ]
  // One known hat accounts for one of the two here, so the second stays. The Lego from Sam matches
  // despite its capital, while the same gift from Nan is another one.
  const mine = [
    gift('Lego', { giverName: 'Sam' }),
    gift('Hat'),
    gift('Hat'),
    gift('Lego', { giverName: 'Nan' }),
  ]
  expect(notAmong(known, mine)).toEqual([gift('Hat'), gift('Lego', { giverName: 'Nan' })])
})
