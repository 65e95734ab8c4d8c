/*
 * Checks which people and plan a stash gift gets, and which values keep it in the stash or take it
 * out.
 */
import { expect, test } from 'vitest'
import { gift, person } from '~/tests/examples'
import { isGiftStashItem, stashItemValues } from '../gifts/stash-gift'
import { stashAssignmentFor } from './stash-assignment'

const rooms = [person({ id: 'mum', birthday_day: 14, birthday_month: 3 }), person({ id: 'dad' })]
/**
 * The clock is fixed at 20 December 2026, so the expected birthday year doesn't depend on the day
 * the test runs.
 */
const assign = (occasion: 'christmas' | 'birthday', ...selectedRoomIds: string[]) =>
  stashAssignmentFor({
    occasion,
    selectedRoomIds,
    rooms,
    activeChristmasYear: 2026,
    now: new Date('2026-12-20T12:00'),
  })

test('a gift from the stash joins the plan of its occasion', () => {
  const [christmas, birthday] = [assign('christmas', 'mum', 'dad', 'mum'), assign('birthday', 'mum', 'dad')]
  const plan = { occasion: 'christmas', occasion_year: 2026, gift_year: 2026 }
  expect(christmas).toEqual({ roomIds: ['mum', 'dad'], ...plan })
  // Mum's birthday on 14 March has passed by that December, so the next one falls in 2027. Dad is
  // dropped, as a birthday takes one person.
  expect(birthday).toEqual({ roomIds: ['mum'], occasion: 'birthday', occasion_year: 2027, gift_year: null })
  expect(assign('christmas', 'gone')).toBeNull()
})

test('an owned gift stays in the stash until it is to be bought again', () => {
  const owned = gift({ status: 'bought', storage_location: 'Loft', tags: ['cosy', 'gift_inbox'] })
  expect(stashItemValues(owned.tags, 'bought')).toEqual({ status: 'bought', is_stash: true, tags: ['cosy'] })
  const idea = { ...owned, ...stashItemValues(owned.tags, 'need_to_get') }
  expect(idea).toMatchObject({ storage_location: null, tags: ['cosy', 'gift_inbox'] })
  // The last case puts the location back on the idea: a location alone doesn't make it a stash
  // gift.
  expect([owned, idea, { ...idea, storage_location: 'Loft' }].map(isGiftStashItem)).toEqual([
    true,
    false,
    false,
  ])
})
