import { expect, test } from 'vitest'
import { noAccessYet, themselvesIn, withPersonToggled } from './access-choice'

test('whoever is left out and included again is still who they are', () => {
  const choice = { ...noAccessYet, roomIds: ['mum', 'dad'], recipientBlindRoomId: 'dad' }
  const withoutDad = withPersonToggled(choice, 'dad')
  expect([withoutDad.roomIds, themselvesIn(withoutDad)]).toEqual([['mum'], null])
  expect(themselvesIn(withPersonToggled(withoutDad, 'dad'))).toBe('dad')
})
