import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { text } from 'node:stream/consumers'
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
  service.database.transaction((query) => query<Row>(text, values))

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

  const asking = () => callerOf(guest.request('/'), service)
  expect(await asking()).toEqual({ userId: user?.id })
  expect(await guest.asks('user')).toMatchObject({ user: { id: user?.id } })

  const { key } = guest
  guest.key = ''
  expect(await asking()).toEqual({ userId: null })
  guest.key = key
  guest.cookies.clear()
  expect(await asking()).toEqual({ userId: null })
  expect(await guest.asks('user')).toEqual({ user: null })
})

test('two sign-ins never open with halves of each other', async () => {
  const [anna, ben] = [visitor(service), visitor(service)]
  await anna.asks('guest')
  await ben.asks('guest')
  anna.key = ben.key
  expect(await callerOf(anna.request('/'), service)).toEqual({ userId: null })
})

test('the cookie is out of reach of scripts and lasts as long as browsers allow', async () => {
  const cookieOn = async (origin: string) => {
    const request = visitor(service, { origin }).request('/auth/guest')
    const response = await authEndpoints['POST /auth/guest']?.(request, service, {})
    return response?.headers.get('set-cookie')
  }
  const rules = 'Path=/; HttpOnly; SameSite=Lax; Max-Age=34560000'
  expect(await cookieOn('http://localhost:3120')).toMatch(new RegExp(`^tovera-3120=[\\w-]{43}; ${rules}$`))
  expect(await cookieOn('https://tovera.example')).toMatch(
    new RegExp(`^__Host-tovera=[\\w-]{43}; ${rules}; Secure$`),
  )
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
  const copied = phone.request('/')

  await phone.asks('sign-out')
  expect(phone.cookies.size).toBe(0)
  expect(await callerOf(copied, service)).toEqual({ userId: null })
  expect(await callerOf(laptop.request('/'), service)).toEqual({ userId: user?.id })
})

test('an expired sign-in opens nothing', async () => {
  const guest = visitor(service)
  const { user } = await guest.asks('guest')
  await rows(`update sign_ins set expires_at = now() where user_id = $1`, [user?.id])
  expect(await callerOf(guest.request('/'), service)).toEqual({ userId: null })
  expect(await guest.asks('user')).toEqual({ user: null })
})

test('a password opens its own account, however the address is typed', async () => {
  await member('anna@example.test', 'correct horse café')
  const anna = visitor(service)
  const { user } = await anna.asks('password', {
    email: ' Anna@Example.test ',
    password: 'correct horse cafe\u0301',
  })
  expect(user).toMatchObject({ email: 'anna@example.test', is_anonymous: false })
})

test('a wrong password and an unknown address get the same answer in the same time', async () => {
  await member('careful@example.test', 'correct horse')
  const took = async (email: string) => {
    const start = performance.now()
    expect(await visitor(service).refusal('password', { email, password: 'wrong' })).toBe(
      'invalid_credentials',
    )
    return performance.now() - start
  }
  const known = [await took('careful@example.test'), await took('careful@example.test')]
  const unknown = [await took('nobody@example.test'), await took('nobody@example.test')]
  expect(Math.min(...unknown) / Math.min(...known)).toBeGreaterThan(0.2)
})

test('too many attempts are refused, for one account and from one network, and forgotten later', async () => {
  const from = (address: string) => visitor(service, { address })
  const guess = { email: 'popular@example.test', password: 'guess' }
  await rows(
    `insert into attempts values (sha256('password for popular@example.test'), 15, now() + interval '1 minute')`,
  )
  expect(await from('192.0.2.1').refusal('password', guess)).toBe('over_request_rate_limit')
  expect(await from('192.0.2.1').refusal('password', { ...guess, email: 'other@example.test' })).toBe(
    'invalid_credentials',
  )
  await rows(
    `update attempts set forgotten_at = now() where who = sha256('password for popular@example.test')`,
  )
  expect(await from('192.0.2.1').refusal('password', guess)).toBe('invalid_credentials')

  await from('2001:db8:1:2::7').asks('guest')
  await rows(`update attempts set count = 120 where who = sha256('guest from 2001:db8:1:2')`)
  expect(await from('2001:db8:1:2:3:4:5:6').refusal('guest')).toBe('over_request_rate_limit')
  expect(await from('2001:db8:1:3::7').refusal('guest')).toBeUndefined()
})

test('with a secret, every guarded request needs a fresh token made for its own action', async () => {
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
  vi.spyOn(console, 'error').mockReturnValueOnce()
  expect(await refusal('guest-start:good')).toBe('captcha_failed')
})
