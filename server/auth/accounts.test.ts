/*
 * Tests how accounts are made, opened and changed, by sending requests as separate browsers and
 * reading the links from the mails they cause. Each visitor(service) is a browser of its own, so
 * two of them stand for two devices or two people. The database and the outbox are shared by the
 * whole run, so tests that count mails take an address of their own. asks() gives the answer of a
 * request, refusal() the code of its error, or undefined where it was accepted.
 */
import { mkdtempSync } from 'node:fs'
import { hostname, tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { codeMailedTo as codeOf, linksMailedTo, mailsSentTo } from '~/tests/outbox'
import { visitor } from '~/tests/visitor'
import type { Service } from '../service'
import { readSettings } from '../settings'
import { authEndpoints } from './endpoints'

let service: Service
beforeAll(async () => {
  const DATA_DIR = mkdtempSync(join(tmpdir(), 'tovera-accounts-'))
  service = { settings: readSettings({ DATA_DIR }), database: await testDatabase() }
})

const redirectTo = 'http://localhost:3000/auth/callback?redirect=%2Fwishlist'
const password = 'tinsel and holly'
const deviceKey = 'this browser, and no other'

/**
 * Reaches past the endpoints, for states that no request brings about at once, such as a sign-in
 * that is eleven minutes old.
 */
const rows = (text: string, values?: unknown[]) => service.database.asServer((query) => query(text, values))

const mailsTo = (email: string, expected: number) => mailsSentTo(email, service.settings, expected)

/**
 * The number is the total of mails to this address so far, not of new ones: after a sign-up and
 * one reset it is 2.
 */
const codeMailedTo = (email: string, expected = 1) => codeOf(email, service.settings, expected)

/**
 * Signs up and opens the link with the same deviceKey, which leaves a confirmed account and a
 * signed-in browser. This uses up one mail, so the next one to that address is the second.
 */
async function member(email: string) {
  const browser = visitor(service)
  await browser.asks('sign-up', { email, password, redirectTo, deviceKey })
  await browser.asks('link', { ...(await codeMailedTo(email)), deviceKey })
  return browser
}

test('a new account begins when its mailed link is opened, and its password opens nothing before', async () => {
  // The sign-up sends this address with a space in front and with capitals. All later steps use
  // the plain form, so they pass only if the server brings both to one spelling.
  const email = 'new@example.test'
  await visitor(service).asks('sign-up', {
    email: ' New@Example.test',
    password,
    redirectTo,
    metadata: { a: 1 },
    deviceKey,
  })
  // The right password learns that the address is unconfirmed, a wrong one gets the usual refusal.
  // So the state of an account shows only to somebody who knows its password.
  expect(await visitor(service).refusal('password', { email, password })).toBe('email_not_confirmed')
  expect(await visitor(service).refusal('password', { email, password: 'a guess' })).toBe(
    'invalid_credentials',
  )

  const link = await codeMailedTo(email)
  const phone = visitor(service)
  // The phone sends the deviceKey of the sign-up, and the metadata given there is kept. Without
  // that key it would be dropped, as a later test shows.
  expect(await phone.asks('link', { ...link, deviceKey })).toMatchObject({
    redirectTo,
    user: { email, is_anonymous: false, user_metadata: { a: 1 } },
  })
  expect(await visitor(service).refusal('password', { email, password })).toBeUndefined()
  expect(await phone.refusal('link', link)).toBe('link_used')
  expect(await visitor(service).refusal('sign-up', { email, password, redirectTo })).toBe(
    'user_already_exists',
  )
})

test('a guest becomes a member with the same account once the link is opened, on whichever device', async () => {
  const email = 'e-mail-first@example.test'
  const laptop = visitor(service)
  const { user: guest } = await laptop.asks('guest')
  const metadata = { tov_email_first_password_pending: true }
  // Until the link is opened the guest stays anonymous and the address stays null, though the
  // metadata is stored at once.
  expect(await laptop.asks('update', { email, metadata, redirectTo })).toMatchObject({
    user: { id: guest?.id, email: null, is_anonymous: true, user_metadata: metadata },
  })

  const phone = visitor(service)
  const opened = await phone.asks('link', await codeMailedTo(email))
  expect(opened.user).toMatchObject({ id: guest?.id, email, is_anonymous: false })
  // Whoever asked may be somebody else, so that device proves itself.
  expect(await laptop.asks('user')).toMatchObject({ user: null, isInAccount: true })

  await phone.asks('update', { password, metadata: { tov_email_first_password_pending: false } })
  // The password was chosen on the phone, and the laptop comes back to the guest's id, so what the
  // guest had made is still in the same account.
  expect(await laptop.asks('password', { email, password })).toMatchObject({ user: { id: guest?.id } })
})

test.each(['sign-up', 'update'])(
  'whoever asks for a link by %s chooses no name for its reader',
  async (way) => {
    const email = `named-by-${way}@example.test`
    const stranger = visitor(service)
    await stranger.asks('guest')
    const metadata = { full_name: 'Chosen by a stranger', tov_registration_newsletter_opt_in: true }
    await stranger.asks(way, { email, password, metadata, redirectTo, deviceKey })
    // The link is opened without the deviceKey it was asked for with. toEqual is exact: neither
    // the name nor the newsletter choice may be left, just the mark that a password is still to be
    // chosen.
    const { user } = await visitor(service).asks('link', await codeMailedTo(email))
    expect(user?.email).toBe(email)
    expect(user?.user_metadata).toEqual({ tov_email_first_password_pending: true })
  },
)

test('of several links for one address, the first opened decides the password for good', async () => {
  const email = 'twice@example.test'
  const guest = visitor(service)
  await guest.asks('guest')
  const metadata = { tov_email_first_password_pending: true }
  await guest.asks('update', { email, password: 'the first try', metadata, redirectTo })
  const first = await codeMailedTo(email)
  await guest.asks('update', { email, password: 'the second try', redirectTo })
  const second = await codeMailedTo(email, 2)
  // The later link is opened first. That settles its password, clears the pending mark which the
  // first request had set, and makes the earlier link count as used although nobody opened it.
  const { user } = await guest.asks('link', second)
  expect(user?.user_metadata).toEqual({})
  expect(await guest.refusal('link', first)).toBe('link_used')
  expect(await visitor(service).refusal('password', { email, password: 'the second try' })).toBeUndefined()
})

test('a reset link replaces the password and ends every other way in', async () => {
  const email = 'forgetful@example.test'
  const lost = await member(email)
  await visitor(service).asks('password-reset', { email, redirectTo })
  await visitor(service).asks('password-reset', { email, redirectTo })
  const spare = await codeMailedTo(email, 3)
  // Three mails are there by now: the sign-up and two resets. The gap skips the sign-up, so this
  // is the first reset, while spare holds the code of the second.
  const [, used] = await linksMailedTo(email, service.settings, 3)
  const browser = visitor(service)
  await browser.asks('link', { code: new URL(used ?? '').hash.slice(1) })

  // A refused password must not use up the right to set one: after two refusals the same browser
  // still succeeds with the third.
  expect(await browser.refusal('update', { password: 'short' })).toBe('weak_password')
  expect(await browser.refusal('update', { password })).toBe('same_password')
  await browser.asks('update', { password: 'mistletoe and wine' })
  expect(await browser.asks('user')).toMatchObject({ user: { email } })
  expect(await lost.asks('user')).toMatchObject({ user: null })
  expect(await browser.refusal('link', spare)).toBe('link_used')
  expect(await visitor(service).refusal('password', { email, password })).toBe('invalid_credentials')
})

// The account is written straight into the tables, with a provider's identity and no password. No
// sign-up mail was sent, so the first reset is mail 1 here.
test('a password set through a reset link ends every other way in, also where there was none before', async () => {
  const email = 'with-google@example.test'
  await rows(`insert into users (email, is_anonymous) values ($1, false)`, [email])
  await rows(`insert into identities select 'google', email, id from users where email = $1`, [email])
  const open = async (expected: number) => {
    const browser = visitor(service)
    await browser.asks('password-reset', { email, redirectTo })
    await browser.asks('link', await codeMailedTo(email, expected))
    return browser
  }
  const thief = await open(1)
  const owner = await open(2)
  // Both browsers came in through a reset link. The one that sets the password stays signed in,
  // the other is put out.
  await owner.asks('update', { password })
  expect(await thief.asks('user')).toMatchObject({ user: null })
  expect(await owner.asks('user')).toMatchObject({ user: { email } })
})

test('a tablet that is still signed in changes no password, but may choose the first', async () => {
  const email = 'tablet@example.test'
  const tablet = await member(email)
  const later = () =>
    rows(
      `update sign_ins set created_at = now() - interval '11 minutes'
       where user_id = (select id from users where email = $1)`,
      [email],
    )
  // Makes the sign-in too old to count as fresh proof, without waiting for it.
  await later()
  const change = { password: 'mistletoe and wine' }
  expect(await tablet.refusal('update', change)).toBe('fresh_proof_needed')
  // Without a password there is nothing to prove, so the same old sign-in may choose one. Once it
  // has, the next change is refused again until the password is entered.
  await rows('update users set password_hash = null where email = $1', [email])
  expect(await tablet.refusal('update', change)).toBeUndefined()
  expect(await tablet.refusal('update', { password })).toBe('fresh_proof_needed')
  await tablet.asks('password', { email, ...change })
  expect(await tablet.refusal('update', { password })).toBeUndefined()
  // Of both changes the owner hears.
  const subjects = (await mailsTo(email, 3)).map((mail) => mail.match(/^Subject: (.*)$/m)?.[1])
  // The first mail is the one from the sign-up. Choosing a first password is told to the owner in
  // the same words as changing one.
  expect(subjects.slice(1)).toEqual(Array(2).fill('Your Tovera password was changed'))
})

// These have 8 to 11 characters and get a code of their own, unlike 'short', which is refused as
// weak_password.
test.each(['Password123', 'iloveyou', '1234567890'])(
  '%s is refused as one of the commonest',
  async (common) => {
    const entry = { email: 'common@example.test', password: common, redirectTo }
    expect(await visitor(service).refusal('sign-up', entry)).toBe('common_password')
  },
)

test('a confirmed address stays, so nobody else can be talked into confirming another', async () => {
  const browser = await member('settled@example.test')
  expect(await browser.refusal('update', { email: 'another@example.test', redirectTo })).toBe(
    'user_already_exists',
  )
})

test('asking for a reset tells nobody who has an account, and mails only those who do', async () => {
  await member('known@example.test')
  for (const email of ['stranger@example.test', 'known@example.test'])
    expect(await visitor(service).asks('password-reset', { email, redirectTo })).toEqual({})
  // The stranger's request went first. Waiting here for the second mail to the known address gives
  // a wrong mail to the stranger time to appear before the next line looks for it.
  await linksMailedTo('known@example.test', service.settings, 2)
  expect(await linksMailedTo('stranger@example.test', service.settings, 0)).toEqual([])
})

test('an expired link opens nothing', async () => {
  await visitor(service).asks('sign-up', { email: 'late@example.test', password, redirectTo })
  await service.database.asServer((query) =>
    query(`update link_codes set expires_at = now() where email = 'late@example.test'`),
  )
  const link = await codeMailedTo('late@example.test')
  expect(await visitor(service).refusal('link', link)).toBe('link_expired')
  expect(await visitor(service).refusal('link', { code: 'made-up' })).toBe('link_unknown')
})

// Each breaks a different shortcut in checking: another host, a host that merely begins like ours,
// words before the @ that a mail would show, an address without a scheme, and scripts, one of them
// with localhost as its host.
test.each([
  ['https://evil.example/auth/callback'],
  ['http://localhost:3000.evil.example/'],
  ['http://You-won.Call-0800-123@localhost:3000/'],
  ['//evil.example/'],
  ['javascript:alert(1)'],
  ['javascript://localhost/%0aalert(1)'],
])('no link is mailed that leads to %s', async (address) => {
  // An update needs somebody signed in. Without the guest it would be refused for that, and the
  // address would go untested.
  const guest = visitor(service)
  await guest.asks('guest')
  const entry = { email: 'known@example.test', password, redirectTo: address }
  for (const path of ['sign-up', 'password-reset', 'update'])
    expect(await guest.refusal(path, entry)).toBe('return_address_refused')
})

test('in a home network, links lead to the names of this machine, whatever a request says', async () => {
  const refusal = (host: string) =>
    visitor(service).refusal('password-reset', { email: 'a@b.test', redirectTo: `http://${host}:3000/` })
  expect(await refusal(hostname())).toBeUndefined()
  // This address is from a range reserved for documentation, so no machine that runs the tests
  // should have it.
  expect(await refusal('192.0.2.99')).toBe('return_address_refused')

  const email = 'host@example.test'
  const browser = await member(email)
  const change = browser.request('/auth/update', { password: 'mistletoe and wine' })
  // Keeps the method, headers and body of the real request and changes just its address. It goes
  // straight to the endpoint, and the link in the mail must still lead to localhost.
  const forged = new Request('http://evil.example/auth/update', change)
  await authEndpoints['POST /auth/update']?.(forged, service, {})
  expect((await mailsTo(email, 2)).at(-1)).toContain('http://localhost:3000/forgot-password')
})

test('with a public origin, links lead to it and to the trusted ones, not to this machine', async () => {
  const settings = readSettings({
    DATA_DIR: service.settings.DATA_DIR,
    PUBLIC_ORIGIN: 'https://tovera.example',
    TRUSTED_ORIGINS: 'https://preview.example',
  })
  // Only the settings are replaced. The database stays the same, and so does DATA_DIR.
  const refusal = (origin: string) =>
    visitor({ ...service, settings }).refusal('password-reset', {
      email: 'a@b.test',
      redirectTo: `${origin}/`,
    })
  expect(await refusal('https://tovera.example')).toBeUndefined()
  expect(await refusal('https://preview.example')).toBeUndefined()
  expect(await refusal('http://localhost:3000')).toBe('return_address_refused')
})

test('what an account says of itself stays short, however often more is added', async () => {
  const guest = visitor(service)
  await guest.asks('guest')
  // Two entries of 9,900 characters fit, a third would bring the total to 29,700 and is refused.
  // Sending 'a' again replaces its old value, so the total doesn't grow and it passes.
  const adds = (name: string) => guest.refusal('update', { metadata: { [name]: 'x'.repeat(9_900) } })
  expect([await adds('a'), await adds('b'), await adds('c')]).toEqual([
    undefined,
    undefined,
    'request_too_large',
  ])
  expect(await adds('a')).toBeUndefined()
})

test('only somebody signed in changes an account, and a guest needs an address first', async () => {
  expect(await visitor(service).refusal('update', { password })).toBe('session_not_found')
  const guest = visitor(service)
  await guest.asks('guest')
  // A guest does have a session, yet gets the same code as somebody without one, because a
  // password needs an address to belong to.
  expect(await guest.refusal('update', { password })).toBe('session_not_found')
  expect(await guest.refusal('update', { email: 'not an address', redirectTo })).toBe('email_address_invalid')
})
