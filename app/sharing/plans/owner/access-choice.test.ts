/*
 * Checks what touchedSince reports after edits made with the toggles, and when themselvesIn names
 * somebody. Choices are built from one starting access and compared with it, so untouched parts
 * must come out undefined or empty.
 */
import { expect, test } from 'vitest'
import {
  noAccessYet,
  themselvesIn,
  touchedSince,
  withLevel,
  withPersonToggled,
  withSecretToggled,
} from './access-choice'

test('only what the owner touches is sent, and whom somebody is no longer is named', () => {
  const before = { ...noAccessYet, roomIds: ['mum', 'dad'], blindRoomIds: ['dad', 'nan'] }
  const untouched = { roomIds: undefined, noLongerBlindRoomIds: [] }
  expect(touchedSince([before], withLevel(before, 'edit_gifts'))).toEqual({
    permissionLevel: 'edit_gifts',
    isAcknowledged: false,
    people: [untouched],
  })
  // Dad leaves roomIds but stays in blindRoomIds, so only the people change. Toggling him again
  // restores the same set, and nothing is reported.
  const withoutDad = withPersonToggled(before, 'dad')
  expect(touchedSince([before], withoutDad).people).toEqual([{ ...untouched, roomIds: ['mum'] }])
  expect(touchedSince([before], withPersonToggled(withoutDad, 'dad')).people).toEqual([untouched])
  expect(touchedSince([before], withSecretToggled(before, 'nan')).people).toEqual([
    { ...untouched, noLongerBlindRoomIds: ['nan'] },
  ])
  const mumAfterAll = { ...before, blindRoomIds: ['mum'] }
  // Mum is new and comes in an entry of her own before the last one, which lets go of dad.
  expect(touchedSince([{ ...before, blindRoomIds: ['dad'] }], mumAfterAll).people).toEqual([
    { recipientBlindRoomId: 'mum' },
    { ...untouched, noLongerBlindRoomIds: ['dad'] },
  ])
  // Put back after a save that may have been done.
  const full = withLevel(before, 'full_access')
  const tried = withLevel(mumAfterAll, 'edit_gifts')
  // Either known state may be the real one, so whatever differs from one of them is sent. The
  // second holds edit_gifts and only mum, so full_access, dad and nan are all said again and mum
  // is released. Nan counts although she isn't in roomIds, because she was kept secret before.
  expect(touchedSince([full, tried], full)).toEqual({
    permissionLevel: 'full_access',
    isAcknowledged: true,
    people: [
      { recipientBlindRoomId: 'dad' },
      { recipientBlindRoomId: 'nan' },
      { ...untouched, noLongerBlindRoomIds: ['mum'] },
    ],
  })
})

test('nobody is asked about who is not included', () => {
  const isDad = { recipientBlindRoomId: 'dad' }
  expect(themselvesIn({ ...isDad, roomIds: ['mum'] })).toBeNull()
  expect(themselvesIn({ ...isDad, roomIds: ['mum', 'dad'] })).toBe('dad')
})
