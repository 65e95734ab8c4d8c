/*
 * Runs the newsletter functions against a test database and follows the links from the mails they
 * send, as a reader would. Each test signs up its own addresses, then checks the answers and the
 * status that is left. The database is shared by the tests, and steps that the functions don't
 * offer, such as letting years pass or deleting an account, are done through asOwner.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, expect, test, vi } from 'vitest'
import { readSettings } from '~/server/settings'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner } from '~/tests/household'
import { mailsSentTo } from '~/tests/outbox'
import {
  activateRegistrationChoice,
  confirm,
  signUp,
  statusOf,
  unsubscribe,
  unsubscribeAccount,
} from './newsletter.server'

// No server handles a request here, so signUp gets this one to pass on to countAttempt and siteOf.
vi.mock('@tanstack/react-start/server', () => ({ getRequest: () => new Request('http://localhost:3000/') }))

const settings = readSettings({ DATA_DIR: mkdtempSync(join(tmpdir(), 'tovera-newsletter-')) })
beforeAll(() => {
  // Keeps the promise itself, without waiting for it in the hook.
  globalThis.toveraService = testDatabase().then((database) => ({ settings, database }))
})

/**
 * The empty website is what lets an entry past the check for the hidden field.
 */
const entry = (email: string) => ({ email, source: 'homepage', website: '' }) as const

/** The tokens of the newest mail to an address. */
async function mailed(email: string, expected = 1) {
  // `expected` is the number of mails the address has had by then, not of new ones: 1, 2 and 3 in
  // the course of the first test.
  const mail = (await mailsSentTo(email, settings, expected)).at(-1)
  // With the `m` flag the link must fill a line of its own. A line ending in
  // `/newsletter?confirm=abc` gives 'abc'.
  const token = (name: string) =>
    mail?.match(new RegExp(`^http\\S+/newsletter\\?${name}=(\\S+)$`, 'm'))?.[1] ?? ''
  return { confirming: token('confirm'), ending: token('unsubscribe') }
}

test('an address is subscribed once it has confirmed, and leaves by a link that never ends', async () => {
  const anna = await somebody()
  const account = { userId: anna.id }
  expect(await statusOf(account)).toBe('none')
  // Capitals and spaces must still lead to the row that statusOf finds by the account's own
  // address.
  expect(await signUp(entry(` ${anna.email.toUpperCase()} `))).toMatchObject({ ok: true })
  expect(await statusOf(account)).toBe('pending')

  const { confirming, ending } = await mailed(anna.email)
  // The token is known but its purpose is 'unsubscribe', so confirm must not take it.
  expect(await confirm(ending), 'a link for something else').toMatchObject({ ok: false })
  expect(await confirm(confirming)).toMatchObject({ ok: true })
  expect(await confirm(confirming), 'pressed again after a lost answer').toMatchObject({ ok: true })
  expect(await statusOf(account)).toBe('subscribed')

  // Whoever signs up an address that is subscribed learns nothing, and changes nothing.
  expect(await signUp(entry(anna.email))).toEqual(await signUp(entry('nobody@example.test')))
  expect(await statusOf(account)).toBe('subscribed')

  // Only this function is told of the later time. The real clock doesn't move, so confirm still
  // compares expires_at with today.
  const yearsPass = () =>
    asOwner((query) => query(`select access.forget_unconfirmed_addresses(now() + interval '5 years')`))
  await yearsPass()
  expect(await unsubscribe(ending)).toMatchObject({ ok: true })
  expect(await statusOf(account)).toBe('unsubscribed')
  // The second mail came from the sign-up made while she was subscribed. Its link must not undo
  // her leaving.
  expect(await confirm((await mailed(anna.email, 2)).confirming)).toMatchObject({ ok: false })

  // Leaving isn't final: a new sign-up sets the row to pending, and the third mail's link confirms
  // it.
  await signUp(entry(anna.email))
  await confirm((await mailed(anna.email, 3)).confirming)
  expect(await statusOf(account)).toBe('subscribed')
  await unsubscribeAccount(account)
  expect(await statusOf(account)).toBe('unsubscribed')

  // Somebody signs up the address once more, and nobody confirms.
  await signUp(entry(anna.email))
  await yearsPass()
  // The sign-up had made the row pending. Forgetting it must bring back 'unsubscribed'; had the
  // row been removed, this would be 'none'.
  expect(await statusOf(account)).toBe('unsubscribed')
})

test('the way out still ends well when the address is forgotten, but not with half a link', async () => {
  const anna = await somebody()
  await signUp(entry(anna.email))
  const { ending } = await mailed(anna.email)
  // One character short, so isWholeKey turns it down; the next line shows that the sign-up is
  // untouched.
  expect(await unsubscribe(ending.slice(0, -1))).toMatchObject({ ok: false })
  expect(await statusOf({ userId: anna.id })).toBe('pending')
  // From here on only the shape of the token can earn the good answer.
  await asOwner((query) => query('select access.delete_account($1)', [anna.id]))
  expect(await unsubscribe(ending)).toEqual({
    ok: true,
    message: expect.stringMatching(/^You’re unsubscribed/),
  })
})

// Each case spreads over a valid entry and spoils one field, so the message shows which check
// refused it.
test.each([
  ['a robot', { website: 'https://spam.example' }, /hidden field/],
  ['half an address', { email: 'anna@' }, /isn’t complete/],
])('%s is turned away without a mail', async (_what, given, message) => {
  expect(await signUp({ ...entry('turned-away@example.test'), ...given })).toEqual({
    ok: false,
    message: expect.stringMatching(message),
  })
  // Selects no columns, yet a matching row would still come back as an empty object and fail the
  // comparison.
  expect(
    await asOwner((query) => query(`select from newsletter_subscribers where email like 'turned%'`)),
  ).toEqual([])
})

test('nobody fills the inbox of somebody else', async () => {
  const answers = []
  for (let tries = 0; tries < 11; tries++) answers.push(await signUp(entry('victim@example.test')))
  // Eleven tries have the places 0 to 10. The last success at 9 means that the tenth still went
  // through and the eleventh didn't.
  expect(answers.map(({ ok }) => ok).lastIndexOf(true)).toBe(9)
  expect(answers.at(-1)?.message).toMatch(/^Too many requests/)
})

test('the box ticked while registering counts once, also for who signs in again after leaving', async () => {
  const ben = await somebody()
  const cleo = await somebody()
  // Replaces all of the metadata. Called after an activation it would wipe the marker, and the box
  // would count again.
  const choose = (id: string, ticked: boolean) =>
    asOwner((query) =>
      query(
        `update users set metadata = jsonb_build_object('tov_registration_newsletter_opt_in', $2::boolean) where id = $1`,
        [id, ticked],
      ),
    )
  await choose(ben.id, true)
  await choose(cleo.id, false)
  for (const { id } of [ben, cleo]) await activateRegistrationChoice({ userId: id })
  expect(await statusOf({ userId: ben.id })).toBe('subscribed')
  expect(await statusOf({ userId: cleo.id })).toBe('none')

  await unsubscribeAccount({ userId: ben.id })
  // Stands for signing in again: the marker from the first call leaves nothing to activate.
  await activateRegistrationChoice({ userId: ben.id })
  expect(await statusOf({ userId: ben.id })).toBe('unsubscribed')
})
