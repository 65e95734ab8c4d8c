/*
 * Sends bodies and addresses of chosen sizes through heardOut and looks at what comes back or
 * which refusal is thrown. A visitor counts as signed in only after asking for 'guest', so the
 * order of calls within a test matters. The big refused bodies of the second test stay under the
 * size limit, so that something other than size has to refuse them.
 */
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
  // As JSON this is 1,300,002 bytes with its quotation marks, below the limit of 2,000,000.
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

test('a body that would take seconds to read is refused, and a form is not taken for one', async () => {
  const service = { settings: readSettings({}), database: await testDatabase() }
  const guest = visitor(service)
  await guest.asks('guest')
  const hears = (body: string, type = 'application/json') => {
    const headers = { ...Object.fromEntries(guest.request('/').headers), 'content-type': type }
    return heardOut(new Request('http://localhost:3000/', { method: 'POST', headers, body }), service)
  }
  // Each object counts twice, for its brace and its comma. With 19,999 commas between them and one
  // bracket, that makes 60,000 of the 100,000 parts allowed.
  const ids = JSON.stringify(Array(20_000).fill({ t: 1, s: 'an id' }))
  expect(await (await hears(ids)).text()).toBe(ids)
  // Were the brackets and commas in this text counted, they would come to 120,000 and be refused.
  // The escaped quotation marks must not end it either.
  expect(await (await hears(JSON.stringify('[,"\\'.repeat(60_000)))).json()).toHaveLength(240_000)
  const deep = '['.repeat(900_000) + ']'.repeat(900_000)
  for (const body of [deep, `[${'{},'.repeat(600_000)}1]`])
    await expect(hears(body)).rejects.toMatchObject({ details: 'There are too many values in it.' })
  // It has no commas or brackets to count, so parsing it is what fails, whatever its content type
  // says.
  const form = hears('a&'.repeat(900_000), 'application/x-www-form-urlencoded')
  await expect(form).rejects.toMatchObject({ code: 'request_malformed' })
  // The split stops at 1,000 pieces: 900 ampersands give 901, and 1,100 reach the maximum.
  const asked = (parameters: number) =>
    heardOut(new Request(`http://localhost:3000/login?${'a&'.repeat(parameters)}`), service)
  expect(await asked(900)).toBeInstanceOf(Request)
  await expect(asked(1_100)).rejects.toMatchObject({ code: 'request_too_large' })
})
