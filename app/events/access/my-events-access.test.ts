/*
 * Runs the access check with a fake server answer in place of the backend call.
 */
import { expect, test, vi } from 'vitest'
import { getMyEventsAccess } from './my-events-access'

test.each([
  ['yes', async () => true, 'enabled'],
  ['no', async () => false, 'denied'],
  ['something else', async () => 'true', 'unavailable'],
  ['nothing', () => Promise.reject(new Error('offline')), 'unavailable'],
])('an account whose server answers %s', async (_what, answer, access) => {
  const checkPilotAccess = vi.fn(answer)
  expect(await getMyEventsAccess(true, { checkPilotAccess })).toBe(access)
  // A guest is denied before the server is asked, so the single call counted below belongs to the
  // account.
  expect(await getMyEventsAccess(false, { checkPilotAccess })).toBe('denied')
  expect(checkPilotAccess).toHaveBeenCalledOnce()
})
