/*
 * Walks one account from sign-up to deletion, against a test database, with three browsers: one
 * signed in through its mailed link, one by password, one as a guest. The order matters: the
 * refusals come first and must leave the account intact, since the deletion after them takes away
 * what they need.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, expect, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { codeMailedTo } from '~/tests/outbox'
import { visitor } from '~/tests/visitor'
import type { Service } from '../service'
import { readSettings } from '../settings'
import { deleteAccount } from './delete-account'

let service: Service
beforeAll(async () => {
  const DATA_DIR = mkdtempSync(join(tmpdir(), 'tovera-deletion-'))
  service = { settings: readSettings({ DATA_DIR }), database: await testDatabase() }
})

const email = 'anna@example.test'
const password = 'tinsel and holly'
type Visitor = ReturnType<typeof visitor>

const asksToLeave = (browser: Visitor, typed: object = {}) =>
  deleteAccount(browser.request('/delete'), service, { email, confirm: 'DELETE', ...typed })

test('an account is deleted by whoever has just signed in to it and means it, and all their devices hear', async () => {
  const [laptop, phone, guest] = [visitor(service), visitor(service), visitor(service)]
  const deviceKey = 'this browser, and no other'
  await laptop.asks('sign-up', { email, password, redirectTo: 'http://localhost:3000/', deviceKey })
  await laptop.asks('link', { ...(await codeMailedTo(email, service.settings, 1)), deviceKey })
  await phone.asks('password', { email, password })
  await guest.asks('guest')

  const refused = { ok: false, deletedAccount: false }
  // The word must match exactly, so small letters or one trailing space are refused, as is another
  // address.
  for (const typed of [{ confirm: 'delete' }, { confirm: 'DELETE ' }, { email: 'ben@example.test' }])
    expect(await asksToLeave(laptop, typed)).toMatchObject({ ...refused, error: expect.any(String) })
  expect(await asksToLeave(guest)).toMatchObject({ ...refused, error: expect.any(String) })
  // That somebody has just signed in elsewhere proves nothing here.
  await service.database.asServer((query) =>
    query(`update sign_ins set created_at = now() - interval '11 minutes' where proof = 'password'`),
  )
  // The phone's sign-in, proved by password, now dates back 11 minutes and is no longer fresh. The
  // laptop's came through a link, so the update left it alone.
  expect(await asksToLeave(phone)).toMatchObject({ ...refused, requiresReauth: true })
  expect(await phone.asks('user')).toMatchObject({ user: { email } })

  // Unlike the word, the address may differ in capitals and surrounding spaces.
  expect(await asksToLeave(laptop, { email: ' Anna@Example.test ' })).toEqual({
    ok: true,
    deletedAccount: true,
    requiresReauth: false,
    cleanupIncomplete: false,
  })
  await expect(asksToLeave(laptop)).rejects.toMatchObject({ code: 'session_not_found' })
  // The keys of both devices are found among the ended sign-ins without a user, which reads as
  // deleted. A browser that never signed in has no such row.
  for (const device of [laptop, phone])
    expect(await device.asks('user')).toMatchObject({ user: null, isDeleted: true })
  expect(await visitor(service).asks('user')).toMatchObject({ user: null, isDeleted: false })
  expect(await phone.refusal('password', { email, password })).toBe('invalid_credentials')
})
