/*
 * Runs sign-in through a provider from end to end, against a test database and a provider that
 * vouches for whichever person a test describes. A visit goes out through visitProvider, returns
 * through comeBack, and ends when a visitor opens the resulting link with a device key. The tests
 * share one database, so each uses its own subject.
 */
import { beforeAll, expect, test, vi } from 'vitest'
import { testDatabase } from '~/tests/database'
import { signInProvider } from '~/tests/sign-in-provider'
import { visitor } from '~/tests/visitor'
import type { Service } from '../../service'
import { readSettings } from '../../settings'
import { finishProvider } from './visit'

let database: Service['database']
beforeAll(async () => {
  database = await testDatabase()
})

const redirectTo = 'http://localhost:3000/auth/callback'

/**
 * Each call sets up a provider for one person. The settings name a Google client and no Microsoft
 * one, which the last test relies on.
 */
async function serviceWith(person: Record<string, unknown>): Promise<Service> {
  const { issuer } = await signInProvider(person)
  const client = { GOOGLE_ISSUER: issuer, GOOGLE_CLIENT_ID: 'tovera', GOOGLE_CLIENT_SECRET: 'hush' }
  return { database, settings: readSettings(client) }
}

/** Goes to the provider and back, and returns the address where the provider sends the browser. */
async function visitProvider(browser: ReturnType<typeof visitor>, deviceKey = 'this browser, and no other') {
  const { address } = await browser.asks('provider', { provider: 'google', redirectTo, deviceKey })
  // Redirects are not followed, because the test needs the address with the provider's answer in
  // it, to pass on or tamper with.
  const response = await fetch(String(address), { redirect: 'manual' })
  return response.headers.get('location') ?? ''
}

async function comeBack(service: Service, address: string) {
  const response = await finishProvider(new Request(address), service, {})
  // The location can be a bare path, as after an unknown state, so it is resolved against the
  // address that was asked for.
  return new URL(response.headers.get('location') ?? '', address)
}

/**
 * The code travels in the fragment. Slicing off the first character removes the "#".
 */
const opened = (link: URL, deviceKey = 'this browser, and no other') => ({
  code: link.hash.slice(1),
  deviceKey,
})

test('a guest who continues with Google keeps their account, and finds it again on another device', async () => {
  const service = await serviceWith({ sub: 'g-1', email: 'Guest@Example.test', email_verified: true })
  const laptop = visitor(service)
  const { user: guest } = await laptop.asks('guest')
  const link = await comeBack(service, await visitProvider(laptop))
  const { user, redirectTo: leadsTo } = await laptop.asks('link', opened(link))
  // The provider wrote the address with capitals. It comes back in lower case, and the guest's id
  // is unchanged.
  expect(user).toMatchObject({ id: guest?.id, email: 'guest@example.test', is_anonymous: false })
  expect(leadsTo).toBe(redirectTo)

  // The phone has a guest of its own, yet the stored identity leads to the laptop's account.
  const phone = visitor(service)
  const { user: another } = await phone.asks('guest')
  const second = opened(await comeBack(service, await visitProvider(phone)))
  expect((await phone.asks('link', second)).user?.id).toBe(guest?.id)
  // Whoever loads that page again goes on to their list.
  expect(await phone.asks('link/about', { code: second.code })).toMatchObject({ state: 'used', isHere: true })
  // What the guest there had went along.
  expect(await database.asServer((query) => query('select from users where id = $1', [another?.id]))).toEqual(
    [],
  )
})

test("an address that the provider has not proven opens nobody's account", async () => {
  // No email_verified here, and a tid that doesn't count as proof, so the address is dropped
  // before the link is made.
  const service = await serviceWith({ sub: 'm-1', email: 'victim@example.test', tid: 'a company' })
  await database.asServer((query) =>
    query(`insert into users (email, is_anonymous) values ('victim@example.test', false)`),
  )
  const browser = visitor(service)
  const link = await comeBack(service, await visitProvider(browser))
  // The visit itself succeeds and yields a link. The refusal comes when the link is opened, as no
  // identity is known and no address came along.
  expect(await browser.refusal('link', opened(link))).toBe('provider_email_unproven')
})

test('nobody can finish what another browser began, or use an answer twice', async () => {
  const service = await serviceWith({ sub: 'g-2', email: 'ben@example.test', email_verified: true })
  // Failed exchanges are logged, and the mock keeps that out of the test output.
  const errors = vi.spyOn(console, 'error').mockReturnValue()
  const back = await visitProvider(visitor(service))
  const forged = new URL(back)
  // A forged state matches no stored visit, so the real one stays unspent and can still be
  // finished below.
  forged.searchParams.set('state', 'forged')
  expect((await comeBack(service, forged.href)).hash).toBe('#not-proven')

  const link = await comeBack(service, back)
  // The first return deleted the visit, so the same answer finds nothing the second time.
  expect((await comeBack(service, back)).hash).toBe('#not-proven')
  expect(
    await visitor(service).refusal('link', opened(link, 'another browser, with its own key')),
  ).toBeDefined()
  // The attempt with the wrong key has not used up the link: the right key still opens it.
  expect(await visitor(service).refusal('link', opened(link))).toBeUndefined()

  // This state belongs to a real visit, so the lookup passes and it is the code exchange that has
  // to fail, given a code from another visit.
  const stolenCode = new URL(await visitProvider(visitor(service)))
  stolenCode.searchParams.set('code', new URL(back).searchParams.get('code') ?? '')
  expect((await comeBack(service, stolenCode.href)).hash).toBe('#not-proven')
  errors.mockRestore()
})

test('providers lead back to our own pages alone, and only where they are set up', async () => {
  const service = await serviceWith({ sub: 'g-3' })
  // The first attempt fails on the return address. The second repairs that and asks for a provider
  // without a client id.
  const entry = {
    provider: 'google',
    redirectTo: 'https://evil.example/auth/callback',
    deviceKey: 'k'.repeat(43),
  }
  expect(await visitor(service).refusal('provider', entry)).toBe('return_address_refused')
  expect(await visitor(service).refusal('provider', { ...entry, redirectTo, provider: 'azure' })).toBe(
    'provider_unavailable',
  )
})
