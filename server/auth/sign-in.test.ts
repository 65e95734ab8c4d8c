/*
 * Drives the auth endpoints as browsers and phone shells would, against one test database that the
 * tests share. A visitor carries cookies and a key, and most tests change one of them, or a row in
 * the database, and then ask who the next request belongs to. Counters of attempts are set by hand
 * where reaching a limit honestly would take hundreds of requests. As rows stay from test to test,
 * each test brings its own addresses.
 */
import { readFile } from 'node:fs/promises'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
import { setTimeout } from 'node:timers/promises'
import { beforeAll, expect, test, vi } from 'vitest'
import { testDatabase } from '~/tests/database'
import { visitor } from '~/tests/visitor'
import type { Service } from '../service'
import { readSettings } from '../settings'
import { callerOf } from './caller'
import { authEndpoints } from './endpoints'
import { hashPassword } from './passwords'

let service: Service
beforeAll(async () => {
  service = { settings: readSettings({}), database: await testDatabase() }
})

const rows = <Row>(text: string, values?: unknown[]) =>
  service.database.asServer((query) => query<Row>(text, values))

/**
 * Writes the account straight into the table, so no link has to be mailed and opened first. The
 * address goes in as given and must already be in the form that sign-in looks up.
 */
async function member(email: string, password: string) {
  await rows('insert into users (email, is_anonymous, password_hash) values ($1, false, $2)', [
    email,
    await hashPassword(password),
  ])
}

test('a guest is known by both halves of their key together, and by neither alone', async () => {
  const guest = visitor(service)
  const { user } = await guest.asks('guest')
  expect(user).toMatchObject({ email: null, is_anonymous: true, user_metadata: {} })
  expect(user?.created_at).toMatch(/^\d{4}-\d\d-\d\dT[\d:.]+\+00:00$/)

  // Builds a new request at each call, so it carries the key and cookies as they are at that
  // moment.
  const asking = () => callerOf(guest.request('/'), service)
  expect(await asking()).toEqual({ userId: user?.id })
  expect(await guest.asks('user')).toMatchObject({ user: { id: user?.id } })

  const { key } = guest
  guest.key = ''
  expect(await asking()).toEqual({ userId: null })
  // The key is put back before the cookies go, so that just one half is missing each time.
  guest.key = key
  guest.cookies.clear()
  expect(await asking()).toEqual({ userId: null })
  expect(await guest.asks('user')).toMatchObject({ user: null })
})

test('two sign-ins never open with halves of each other', async () => {
  const [anna, ben] = [visitor(service), visitor(service)]
  await anna.asks('guest')
  await ben.asks('guest')
  // Anna's requests now carry her own cookie with Ben's key. Both belong to living sign-ins, but
  // no single sign-in has the two.
  anna.key = ben.key
  expect(await callerOf(anna.request('/'), service)).toEqual({ userId: null })
})

test('one half is out of reach of scripts, the other of other sites, and both last as long as browsers allow', async () => {
  const cookiesOn = async (origin: string) => {
    const request = visitor(service, { origin }).request('/auth/guest')
    const response = await authEndpoints['POST /auth/guest']?.(request, service, {})
    // The keys are random, so their 43 characters are blanked before comparing. Max-Age is in
    // seconds: 34560000 / 86400 = 400 days.
    return response?.headers.getSetCookie().map((cookie) => cookie.replace(/=[\w-]{43};/, '=…;'))
  }
  // Browsers don't keep cookies of different ports apart, so on localhost the port is part of the
  // name.
  expect(await cookiesOn('http://localhost:3120')).toEqual([
    'tovera-3120=…; Path=/; HttpOnly; SameSite=Lax; Max-Age=34560000',
    'tovera-key-3120=…; Path=/; SameSite=Strict; Max-Age=34560000',
  ])
  // Browsers take a name with __Host- only with Secure, Path=/ and no Domain, so these attributes
  // belong together.
  expect(await cookiesOn('https://tovera.example')).toEqual([
    '__Host-tovera=…; Path=/; HttpOnly; SameSite=Lax; Max-Age=34560000; Secure',
    '__Host-tovera-key=…; Path=/; SameSite=Strict; Max-Age=34560000; Secure',
  ])
})

test('a phone shell, which gets no cookie, shows both halves itself', async () => {
  const phone = visitor(service, { origin: 'https://localhost' })
  const { user } = await phone.asks('guest')
  expect(phone.cookies.size).toBe(0)
  expect(await callerOf(phone.request('/'), service)).toEqual({ userId: user?.id })
})

test('signing out ends this sign-in on the server, and no other', async () => {
  await member('two-devices@example.test', 'tinsel and holly')
  const entry = { email: 'two-devices@example.test', password: 'tinsel and holly' }
  const [laptop, phone] = [visitor(service), visitor(service)]
  await laptop.asks('password', entry)
  const { user } = await phone.asks('password', entry)
  // Taken before signing out, while it still holds both halves. The visitor's own cookies are
  // emptied afterwards, so only this copy can show that the server has forgotten the sign-in.
  const copied = phone.request('/')

  await phone.asks('sign-out')
  // Signing out empties the two halves and leaves the mark of a known device, on which a later
  // test relies.
  expect([...phone.cookies.keys()]).toEqual(['tovera-device-3000'])
  expect(await callerOf(copied, service)).toEqual({ userId: null })
  expect(await callerOf(laptop.request('/'), service)).toEqual({ userId: user?.id })
})

test('signing in anew ends what this browser held before', async () => {
  await member('anew@example.test', 'tinsel and holly')
  const browser = visitor(service)
  await browser.asks('guest')
  // Keeps the guest's keys, which the browser replaces as soon as it signs in with the password.
  const copied = browser.request('/')
  await browser.asks('password', { email: 'anew@example.test', password: 'tinsel and holly' })
  expect(await callerOf(copied, service)).toEqual({ userId: null })
  expect((await callerOf(browser.request('/'), service)).userId).toBeTruthy()
})

test('an expired sign-in opens nothing', async () => {
  const guest = visitor(service)
  const { user } = await guest.asks('guest')
  // A sign-in counts only while expires_at is later than now, so the present moment is already too
  // late.
  await rows(`update sign_ins set expires_at = now() where user_id = $1`, [user?.id])
  expect(await callerOf(guest.request('/'), service)).toEqual({ userId: null })
  expect(await guest.asks('user')).toMatchObject({ user: null })
})

test('a password opens its own account, however the address is typed', async () => {
  await member('anna@example.test', 'correct horse café')
  const anna = visitor(service)
  // The address comes with spaces and capitals, and the é as an e followed by a combining accent.
  // Both must be brought to the stored form before they are compared, or the same password would
  // give another hash.
  const { user } = await anna.asks('password', {
    email: ' Anna@Example.test ',
    password: 'correct horse cafe\u0301',
  })
  expect(user).toMatchObject({ email: 'anna@example.test', is_anonymous: false })
})

test('a wrong password and an unknown address get the same answer for the same work', async () => {
  await member('careful@example.test', 'correct horse')
  const took = async (email: string) => {
    // Measures processor time instead of time passed, so that waiting for the database or for
    // other programs doesn't count.
    const start = process.cpuUsage()
    expect(await visitor(service).refusal('password', { email, password: 'wrong' })).toBe(
      'invalid_credentials',
    )
    return process.cpuUsage(start).user
  }
  // Each address is tried twice and the cheaper run is taken, which drops a run that was slowed by
  // something else.
  const known = [await took('careful@example.test'), await took('careful@example.test')]
  const unknown = [await took('nobody@example.test'), await took('nobody@example.test')]
  // The bound is wide because timings vary: if a known address costs 50 ms, an unknown one must
  // cost more than 10 ms. Skipping the hash for unknown addresses would fall far below that.
  expect(Math.min(...unknown) / Math.min(...known)).toBeGreaterThan(0.2)
})

test('strangers who guess hold up themselves, and never the owner where they were signed in before', async () => {
  const email = 'popular@example.test'
  await member(email, 'tinsel and holly')
  const [entry, guess] = [
    { email, password: 'tinsel and holly' },
    { email, password: 'guess' },
  ]
  // Signing in and out leaves this browser with nothing but its device cookie, which has to let it
  // past both limits further down.
  const laptop = visitor(service, { address: '192.0.2.1' })
  await laptop.asks('password', entry)
  await laptop.asks('sign-out')

  // Sets a counter to a value at once, whether or not it has a row. The text must be the one the
  // server hashes, or the count would go to a row that nobody reads.
  const tried = (who: string, count: number) =>
    rows(
      `insert into attempts values (sha256(convert_to($1, 'UTF8')), $2, now() + interval '1 minute')
       on conflict (who) do update set count = excluded.count`,
      [`password ${who}`, count],
    )
  const from = (address: string) => visitor(service, { address }).refusal('password', guess)
  // With 15 counted for this address and network, the next guess is refused, while another network
  // can still try.
  await tried(`for ${email} from 192.0.2.1`, 15)
  expect(await from('192.0.2.1')).toBe('over_request_rate_limit')
  expect(await from('192.0.2.2')).toBe('invalid_credentials')
  // This counter is for the account from everywhere, so now the second network is held up as well.
  // The laptop still gets in, though it shares its address with the first one.
  await tried(`for ${email}`, 150)
  expect(await from('192.0.2.2')).toBe('over_request_rate_limit')
  expect(await laptop.refusal('password', entry)).toBeUndefined()

  await rows('update attempts set forgotten_at = now()')
  expect(await from('192.0.2.1')).toBe('invalid_credentials')
})

test('however an address is written, one inbox gets no more than its share of mails', async () => {
  const stranger = visitor(service, { address: '192.0.2.3' })
  const redirectTo = 'http://localhost:3000/reset-password'
  // Without dots and without what follows a plus, all seven come down to joking, so they share one
  // count: six pass and the seventh is refused.
  const ways = ['jo.king', 'joking', 'j.o.king', 'joking+1', 'j.oking+2', 'jo.king+a.b', 'jok.ing']
  const asked = []
  for (const way of ways)
    asked.push(await stranger.refusal('password-reset', { email: `${way}@example.test`, redirectTo }))
  expect(asked).toEqual([...Array(6).fill(undefined), 'over_request_rate_limit'])
})

test('one household never uses up the mails of somebody else', async () => {
  const email = 'wanted@example.test'
  await member(email, 'tinsel and holly')
  const from = (address: string) =>
    visitor(service, { address }).refusal('password-reset', {
      email,
      redirectTo: 'http://localhost:3000/reset-password',
    })
  // Gives 70 networks that differ in the fourth group, from 000 to 4500, but share the first three
  // groups.
  const networks = Array.from({ length: 70 }, (_, place) => `2001:db8:3:${place.toString(16)}00::7`)
  const asked: unknown[] = []
  for (const address of [...Array(10).fill('192.0.2.9'), ...networks]) asked.push(await from(address))
  // One address gets six mails to an inbox, as in the test before, so four of its ten are refused.
  // That leaves six for the 70 networks together, and a network outside both still gets its own.
  expect(asked.filter((refusal) => refusal === undefined)).toHaveLength(12)
  expect(await from('192.0.2.10')).toBeUndefined()
})

test('a whole town may start its lists from one network, and no more than that', async () => {
  const from = (address: string) => visitor(service, { address }).refusal('guest')
  const full = 'over_request_rate_limit'
  await from('2001:db8:1:2::7')
  await rows('update attempts set count = 999 where count = 1')
  // The groups 2 and ff differ only in their last eight bits and count as one network. Its count
  // goes from 999 to 1000, which passes, and the next is too many. Group 100 is already another
  // network.
  expect(await from('2001:db8:1:ff:3:4:5:6')).toBeUndefined()
  expect(await from('2001:db8:1:ff:3:4:5:6')).toBe(full)
  expect(await from('2001:db8:1:100::7')).toBeUndefined()
  // Some own all of these, so together they have a limit too.
  await rows('update attempts set count = 3000 where count = 1001')
  // This network is new, so its refusal comes from the count of the larger block around it. That
  // stood at 1001 after two more starts, and was raised to 3000.
  expect(await from('2001:db8:1:200::7')).toBe(full)
  expect(await from('2001:db8:2::7')).toBeUndefined()
})

test('with a secret, every guarded request needs a fresh token made for its own action', async () => {
  // Stands in for the service that checks tokens. A token here reads action:verdict, so each one
  // says what the answer will be.
  const vendor = createServer(async (request, response) => {
    const form = new URLSearchParams(await text(request))
    const [action, verdict] = (form.get('response') ?? '').split(':')
    const success = verdict === 'good' && form.get('secret') === 'hush'
    response.end(JSON.stringify({ success, action }))
  })
  await new Promise<void>((ready) => vendor.listen(0, '127.0.0.1', ready))
  const { port } = vendor.address() as AddressInfo
  const guarded = {
    ...service,
    settings: readSettings({
      PUBLIC_ORIGIN: 'http://localhost:3000',
      TURNSTILE_SITE_KEY: 'site',
      TURNSTILE_SECRET: 'hush',
      TURNSTILE_VERIFY_URL: `http://127.0.0.1:${port}/`,
    }),
  }
  const refusal = (captchaToken?: string) => visitor(guarded).refusal('guest', { captchaToken })

  expect(await refusal()).toBe('captcha_failed')
  expect(await refusal('guest-start:used')).toBe('captcha_failed')
  expect(await refusal('auth-login:good')).toBe('captcha_failed')
  expect(await refusal('guest-start:good')).toBeUndefined()
  vendor.close()
  // With the vendor gone the check can't be made, and that must refuse too. The one error logged
  // for it is kept out of the test output.
  vi.spyOn(console, 'error').mockReturnValueOnce()
  expect(await refusal('guest-start:good')).toBe('captcha_failed')
})

test('whoever guesses passwords leaves others their sign-in and files their threads', async () => {
  await member('busy@example.test', 'correct horse 1')
  const from = (address: string) => visitor(service, { address })
  const entry = { email: 'busy@example.test', password: 'correct horse 1' }
  let guessed = 0
  // All eight start together from one address, each with another cookie and key, so the address is
  // all they have in common.
  const guesses = Array.from({ length: 8 }, async (_, guess) => {
    const stranger = from('198.51.100.7')
    stranger.cookies.set('tovera-3000', `cookie-${guess}`)
    stranger.key = `key-${guess}`
    await stranger.refusal('password', { ...entry, password: `guess ${guess}` })
    guessed++
  })
  // Goes on only when the first guess is through, so the others are surely under way.
  while (guessed < 1) await setTimeout(5)
  const before = guessed
  // Node reads files on a small pool of threads. If the guesses filled it, several would end
  // before this read did.
  await readFile(import.meta.filename)
  expect(guessed - before).toBeLessThanOrEqual(1)
  expect(await from('203.0.113.9').asks('password', entry)).toHaveProperty('user')
  // Signing in must not wait for the whole queue of guesses either.
  expect(guessed - before).toBeLessThan(5)
  await Promise.all(guesses)
})
