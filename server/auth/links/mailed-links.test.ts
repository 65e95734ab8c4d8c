/*
 * Plays through what mailed links do, with visitors that stand for separate browsers and share one
 * service and database. The helpers prepare a guest or a member with a list, and each test then
 * asks endpoints and reads the newest mail to get a code. Because the database is shared, the
 * tests use different addresses: the number of mails expected for an address counts those sent
 * earlier in the same test.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import { testDatabase } from '~/tests/database'
import { codeMailedTo, linksMailedTo } from '~/tests/outbox'
import { visitor } from '~/tests/visitor'
import type { Service } from '../../service'
import { readSettings } from '../../settings'

let service: Service
beforeAll(async () => {
  const DATA_DIR = mkdtempSync(join(tmpdir(), 'tovera-links-'))
  service = { settings: readSettings({ DATA_DIR }), database: await testDatabase() }
})

type Browser = ReturnType<typeof visitor>

const redirectTo = 'http://localhost:3000/auth/callback'
const password = 'tinsel and holly'
/**
 * `expected` is how many mails the address should have had by now, including those whose links are
 * already spent.
 */
const mailed = (email: string, expected = 1) => codeMailedTo(email, service.settings, expected)
const rows = <Row>(text: string, values?: unknown[]) =>
  service.database.asServer((query) => query<Row>(text, values))

const lists = async (userId = '') =>
  asCaller(service.database, userId, (query) => query('select household_name from api.list_my_households()'))

/** Somebody without an account who has put a person on their list. */
async function guestWithList() {
  const browser = visitor(service)
  const { user } = await browser.asks('guest')
  const id = user?.id ?? ''
  await asCaller(service.database, id, async (query) => {
    // The household has to exist first: the insert below selects from the caller's households and
    // would add no person if there were none.
    await query('select api.ensure_default_household()')
    await query(`insert into api.rooms (id, household_id, name)
                 select gen_random_uuid(), id, 'Mum' from api.households`)
  })
  return { browser, id }
}

/** Somebody who has an account with a list, and is signed in nowhere. */
async function memberWithList(email: string) {
  const { browser, id } = await guestWithList()
  // The guest who chose the password also opens the link, still signed in as the account the link
  // belongs to. That is why the password is kept, and later sign-ins with it work.
  await browser.asks('update', { email, password, redirectTo })
  await browser.asks('link', await mailed(email))
  await browser.asks('sign-out')
  return id
}

const waysIn: [string, (browser: Browser, email: string) => Promise<unknown>][] = [
  ['a password', (browser, email) => browser.asks('password', { email, password })],
  [
    'a mailed link',
    async (browser, email) => {
      await browser.asks('password-reset', { email, redirectTo })
      // The first mail was the confirmation from `memberWithList`, the second is the one for the
      // password.
      return browser.asks('link', await mailed(email, 2))
    },
  ],
]

test.each(waysIn)("a guest's list comes along into an old account through %s", async (way, signIn) => {
  const email = `${way.replaceAll(' ', '-')}@example.test`
  const member = await memberWithList(email)
  const { browser, id } = await guestWithList()
  await signIn(browser, email)
  expect((await browser.asks('user')).user?.id).toBe(member)
  // The member's own list keeps its name, and the guest's arrives beside it under a new one. The
  // guest's user row is gone afterwards.
  expect(await lists(member)).toMatchObject([
    { household_name: 'My Christmas' },
    { household_name: expect.stringMatching(/^List from \d/) },
  ])
  expect(await rows('select from users where id = $1', [id])).toEqual([])
})

test("a refused sign-in moves nothing, and neither does a member's change of account", async () => {
  const [first, second] = ['first@example.test', 'second@example.test']
  const ids = [await memberWithList(first), await memberWithList(second)]
  const { browser, id } = await guestWithList()
  expect(await browser.refusal('password', { email: first, password: 'a guess' })).toBe('invalid_credentials')
  expect(await lists(id)).toHaveLength(1)

  await browser.asks('password', { email: first, password })
  await browser.asks('password', { email: second, password })
  // The first member has their own list and the guest's. Going on from there to the second account
  // took nothing along, so that one still has a single list.
  expect(await Promise.all(ids.map(lists))).toMatchObject([{ length: 2 }, { length: 1 }])
})

test('a link tells its reader what it would open, in counts, and opens nothing by that', async () => {
  const email = 'reader@example.test'
  const { browser: laptop } = await guestWithList()
  await laptop.asks('update', { email, redirectTo })
  const link = await mailed(email)
  const list = { year: expect.any(Number), people: 1, gifts: 0, startedAt: expect.any(String) }
  const details = { state: 'open', purpose: 'confirm', email, account: { isGuest: true, list } }
  expect(await laptop.asks('link/about', link)).toMatchObject({ ...details, isHere: true })
  const { browser: phone } = await guestWithList()
  const seen = await phone.asks('link/about', link)
  // The phone's guest has a list of the same size but is another user without an address, so
  // `isHere` is false and both lists are described side by side.
  expect(seen).toMatchObject({ ...details, isHere: false, here: { email: null, list } })
  expect(JSON.stringify(seen)).not.toContain('Mum')

  await phone.asks('link', link)
  // Opening the link signed the phone in to its account, so `isHere` turns true, while `account`
  // is null because it is told only for an open link.
  expect(await phone.asks('link/about', link)).toMatchObject({ state: 'used', isHere: true, account: null })
  expect(await visitor(service).refusal('link/about', { code: 'made up' })).toBe('link_unknown')
})

test('whoever never asked for a link ends it, and its asker keeps their list', async () => {
  const email = 'mistyped@example.test'
  const { browser: asker, id } = await guestWithList()
  await asker.asks('update', { email, redirectTo })
  const link = await mailed(email)
  // Ending a link only marks it as used. The guest's account isn't touched, and `canBeRenewed` is
  // false for a used link whose address has no account.
  await visitor(service).asks('link/end', link)
  expect(await visitor(service).refusal('link', link)).toBe('link_used')
  expect(await asker.asks('user')).toMatchObject({ user: { id, is_anonymous: true } })
  // Nor can the stranger have a new one.
  expect(await visitor(service).refusal('link/again', link)).toBe('link_unknown')
})

test.each([
  ['a new account', async (attacker: Browser) => attacker],
  [
    "a guest's account",
    async (attacker: Browser) => {
      await attacker.asks('guest')
      return attacker
    },
  ],
])('a password that somebody else chose for %s opens nothing', async (what, prepare) => {
  const email = `${what.replace(/\W/g, '-')}@example.test`
  const attacker = await prepare(visitor(service))
  const entry = { email, password: 'known to the attacker', redirectTo, deviceKey: "the attacker's browser" }
  // A visitor has a key once they are a guest, so this picks the update of an existing account or
  // a sign-up without one.
  await attacker.asks(attacker.key ? 'update' : 'sign-up', entry)

  const victim = visitor(service)
  const link = await mailed(email)
  // Another device key and no sign-in mean that the link isn't opened where it was asked for, so
  // `confirmAddress` drops the chosen password and asks for a new one. The key has 20 characters,
  // the fewest that `deviceKey` accepts.
  const { user } = await victim.asks('link', { ...link, deviceKey: "the victim's browser" })
  // They are led to choosing one.
  expect(user?.user_metadata).toEqual({ tov_email_first_password_pending: true })
  expect(await visitor(service).refusal('password', entry)).toBe('invalid_credentials')
  await victim.asks('update', { password })
  // `refusal` answers undefined when the request succeeds, so this shows that the reader's own
  // password works.
  expect(await visitor(service).refusal('password', { email, password })).toBeUndefined()
})

test('an expired link is renewed for the same address, one for an address with an account opens that', async () => {
  const email = 'late-reader@example.test'
  const { browser, id } = await guestWithList()
  await browser.asks('update', { email, redirectTo })
  const first = await mailed(email)
  await rows('update link_codes set expires_at = now() where email = $1', [email])
  // Unused, and belonging to a guest: that is enough for a new link of the same kind, although no
  // account has this address yet.
  expect(await browser.asks('link/about', first)).toMatchObject({ state: 'expired', canBeRenewed: true })

  const phone = visitor(service)
  await phone.asks('link/again', first)
  expect((await phone.asks('link', await mailed(email, 2))).user).toMatchObject({ id, email })

  const laptop = visitor(service)
  // The address has an account by now, which makes even a used link renewable. The new one is for
  // a password instead of a confirmation, as its `redirectTo` shows.
  expect(await laptop.asks('link/about', first)).toMatchObject({ state: 'used', canBeRenewed: true })
  await laptop.asks('link/again', first)
  expect(await laptop.asks('link', await mailed(email, 3))).toMatchObject({
    user: { id },
    redirectTo: 'http://localhost:3000/reset-password',
  })
})

test('a link to an address that its asker gave up opens their account to nobody', async () => {
  const [typo, email] = ['typo@example.test', 'no-typo@example.test']
  const { browser } = await guestWithList()
  await browser.asks('update', { email: typo, redirectTo })
  // Asking again with another address uses up the link sent to the first one.
  await browser.asks('update', { email, redirectTo })
  const stranger = visitor(service)
  const link = await mailed(typo)
  expect(await stranger.refusal('link', link)).toBe('link_used')
  await browser.asks('link', await mailed(email))
  // Nobody has an account with the mistyped address and its link counts as used, so neither way to
  // a renewal is open. The last line checks that no second mail went there.
  expect(await stranger.asks('link/about', link)).toMatchObject({ state: 'used', canBeRenewed: false })
  expect(await stranger.refusal('link/again', link)).toBe('link_unknown')
  expect(await linksMailedTo(typo, service.settings)).toHaveLength(1)
})

test('no mail leads into the phone app, which is there on one phone only', async () => {
  const entry = { email: 'phone@example.test', password, redirectTo: 'https://localhost/auth/callback' }
  // Only the settings differ from the shared service. With a public origin of its own, the server
  // refuses a return address on localhost at sign-up.
  const settings = readSettings({
    DATA_DIR: service.settings.DATA_DIR,
    PUBLIC_ORIGIN: 'https://tovera.example',
  })
  expect(await visitor({ ...service, settings }).refusal('sign-up', entry)).toBe('return_address_refused')
})
