/*
 * Checks two plain functions of the hub without rendering anything. shareAppInvite takes its
 * device and origin as arguments, so small fake devices do and the real navigator is left alone.
 */
import { expect, test, vi } from 'vitest'
import { guest } from '~/tests/examples'
import { describeAccountView } from './account-view'
import { shareAppInvite } from './share-app-invite'

// An address of ' ' trims to nothing and so counts as missing.
test('an account is known by its address, a guest by nothing', () => {
  const member = { ...guest(), is_anonymous: false }
  expect(describeAccountView({ ...member, email: ' jo@example.co.uk ' })).toMatchObject({
    title: 'Account',
    email: 'jo@example.co.uk',
  })
  expect(describeAccountView({ ...member, email: ' ' })).toMatchObject({ email: 'Email unavailable' })
  expect(describeAccountView(guest())).toEqual({ kind: 'guest', title: 'Guest mode' })
})

/**
 * The name matters: shareAppInvite tells a change of mind from a failure by it.
 */
const fails = (name: string) => async () => {
  throw Object.assign(new Error('No'), { name })
}

// An AbortError ends the attempt, while a TypeError from share moves on to the clipboard.
test.each([
  ['shares where it can', { share: async () => {} }, 'shared'],
  ['leaves it when somebody changes their mind', { share: fails('AbortError') }, 'cancelled'],
  [
    'copies where sharing fails',
    { share: fails('TypeError'), clipboard: { writeText: async () => {} } },
    'copied',
  ],
  ['says that neither works', { clipboard: { writeText: fails('NotAllowedError') } }, 'unavailable'],
  ['says so on a device without either', {}, 'unavailable'],
])('the invitation %s', async (_what, device, outcome) =>
  expect(await shareAppInvite(device, 'https://tovera.example/')).toBe(outcome),
)

// The spaces and the closing slash of the origin have to be gone.
test('what is copied leads to the public site', async () => {
  const writeText = vi.fn(async () => {})
  await shareAppInvite({ clipboard: { writeText } }, ' https://tovera.example/ ')
  expect(writeText).toHaveBeenCalledWith(expect.stringMatching(/^Tovera keeps.*\nhttps:\/\/tovera\.example$/))
})
