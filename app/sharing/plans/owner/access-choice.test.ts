import { expect, test } from 'vitest'
import { noAccessYet, withPersonToggled } from './access-choice'

test('nobody is themselves a person who is not included', () => {
  const choice = { ...noAccessYet, roomIds: ['mum', 'dad'], recipientBlindRoomId: 'dad' }
  expect(withPersonToggled(choice, 'mum')).toMatchObject({ roomIds: ['dad'], recipientBlindRoomId: 'dad' })
  expect(withPersonToggled(choice, 'dad')).toMatchObject({ roomIds: ['mum'], recipientBlindRoomId: null })
})
