import { expect, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { visitor } from '~/tests/visitor'
import { readSettings } from '../settings'
import { heardOut } from './heard-out'

test('a server function hears a screenshot from somebody signed in, and nothing endless from anybody', async () => {
  const service = { settings: readSettings({}), database: await testDatabase() }
  const guest = visitor(service, { address: '203.0.113.7' })
  const sends = (size: number) => heardOut(guest.request('/', 'x'.repeat(size)), service)
  await expect(sends(200_000)).rejects.toMatchObject({ code: 'sign_in_needed' })
  await guest.asks('guest')
  const heard = await sends(1_300_000)
  expect(heard).toMatchObject({ ip: '203.0.113.7' })
  expect(await heard.json()).toHaveLength(1_300_000)
  await expect(sends(3_000_000)).rejects.toMatchObject({ code: 'request_too_large' })
  const torn = new Request('http://localhost:3000/', {
    method: 'POST',
    body: '{"a',
    headers: { 'content-type': 'application/json' },
  })
  await expect(heardOut(torn, service)).rejects.toMatchObject({ code: 'request_malformed' })
})
