/*
 * Follows gift photos from upload to removal, through the real request handling and a test
 * database. Uploads and downloads go through `answer`, while addresses and removals are asked of
 * the functions directly. Whether somebody may see a file is read from `addressFor`, which gives
 * an empty string when the database shows that person no row. Gifts, recipients and counters are
 * written as the owner of the database.
 */
import { randomBytes, randomUUID } from 'node:crypto'
import { mkdtempSync, readFileSync, statSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, expect, test, vi } from 'vitest'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { startSignIn } from '../auth/sign-in'
import { answer } from '../http/answer'
import { readSettings } from '../settings'
import { addressesOfGiftFiles, removeGiftFileIfUnused } from './gift-files'
import { signingKey } from './signing-key'

/**
 * Only the first eight bytes make this a PNG for `imageType`; the rest is filler. In latin1 each
 * character is one byte, whereas UTF-8 would turn `\x89` into two and spoil the signature.
 */
const png = Buffer.from('\x89PNG\r\n\x1a\n and then the picture', 'latin1')

afterEach(() => void vi.useRealTimers())

test('a photo comes back as it was, for a while, to whoever has its address', async () => {
  const { id, anna } = await household()
  // Exactly 5,242,880 bytes with the signature included, which must still be accepted. The next
  // test sends the same number of bytes on top of `png` and gets 413.
  const photo = Buffer.concat([png, randomBytes(5_242_880 - png.length)])
  const address = await addressFor(anna, await upload(anna, id, photo))
  const another = await addressFor(anna, await upload(anna, id, png))

  const response = await ask(address)
  expect(Object.fromEntries(response.headers)).toMatchObject({
    'content-type': 'image/png',
    'cache-control': 'no-store',
    'x-content-type-options': 'nosniff',
  })
  expect(photo.equals(Buffer.from(await response.arrayBuffer()))).toBe(true)
  // A service worker keeps what looks like an image.
  expect(new URL(address, here).pathname).not.toContain('.')

  // The query of one file's address is put on another's. The signature covers the file's id as
  // well as the time, so it doesn't fit there.
  const [ticket] = address.match(/\?.*/) ?? []
  expect((await ask(another.replace(/\?.*/, `${ticket}`))).status).toBe(404)
  // A 9 in front makes the time far later, as 1700000000 becomes 91700000000. It hasn't run out,
  // so the refusal comes from the signature alone.
  expect((await ask(address.replace('until=', 'until=9'))).status).toBe(404)
  // An address made at 12:03 counts from 12:00 and ends at 12:20, so 21 minutes later it has run
  // out whenever it was made. Only `Date` is faked, as the database still needs real timers.
  vi.useFakeTimers({ now: Date.now() + 21 * 60_000, toFake: ['Date'] })
  expect((await ask(address)).status).toBe(404)
})

test('only members add files, under their own name, and never over another', async () => {
  const { id, anna, ben } = await household()
  const { anna: stranger } = await household()
  const path = await upload(anna, id, png)

  const refused = async (who: Person, to: string, bytes: Buffer) => (await send(who, to, bytes)).status
  expect(await refused(anna, path, png)).toBe(409)
  // Ben belongs to the household, but the name carries another member's id.
  expect(await refused(ben, pathFor(id, anna.id), png)).toBe(403)
  expect(await refused(stranger, pathFor(id, stranger.id), png)).toBe(403)
  expect(await refused(anna, pathFor(id, anna.id), Buffer.from('<svg onload="alert(1)">'))).toBe(400)
  // With no bytes to compare, `imageType` finds no kind and returns null.
  expect(await refused(anna, pathFor(id, anna.id), Buffer.alloc(0))).toBe(400)
  expect(await refused(anna, pathFor(id, anna.id), Buffer.concat([png, Buffer.alloc(5_242_880)]))).toBe(413)
  // The bytes are a fine image here; the name lacks the uploader and the random part, so the path
  // is refused.
  expect(await refused(anna, `${id}/photo.png`, png)).toBe(400)

  // Raises all the counters there are, so it has to come last: uploads after it would get 429
  // instead of the status they are tested for.
  await asOwner((query) => query('update attempts set count = 200'))
  expect(await refused(anna, pathFor(id, anna.id), png)).toBe(429)
})

test('a photo is seen by those who see its gift, and by who added it', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const { id: elsewhere, anna: stranger } = await household()
  const path = await upload(anna, id, png)
  // The names of those who get an address for the file, in the order written here, so that the
  // lists can be compared as they are.
  const seenBy = async () => {
    const people = Object.entries({ anna, ben, cleo, stranger })
    const seen = await Promise.all(people.map(([, person]) => addressFor(person, path)))
    return people.filter((_, position) => seen[position]).map(([name]) => name)
  }
  expect(await seenBy()).toEqual(['anna'])

  // Anybody can write the reference into a gift of their own.
  await giftWith(elsewhere, { image: `gift-photo:${path}` })
  expect(await seenBy()).toEqual(['anna'])

  const gift = await giftWith(id, { receipt_image: `receipt-photo:${path}` })
  const isFor = (person: string) =>
    asOwner((query) =>
      query('insert into item_recipients (household_id, item_id, room_id, position) values ($1, $2, $3, 0)', [
        id,
        gift,
        person,
      ]),
    )
  await isFor(mum)
  expect(await seenBy()).toEqual(['anna', 'ben', 'cleo'])
  // Cleo loses sight of the photo as soon as the gift has this second recipient. Rights are looked
  // up at each call, so nothing has to be uploaded or saved again.
  await isFor(dad)
  expect(await seenBy()).toEqual(['anna', 'ben'])
})

test('a file goes when no gift carries it, whoever sees that gift', async () => {
  const { id, anna, ben } = await household()
  const { anna: stranger } = await household()
  const [path, unsaved] = [await upload(anna, id, png), await upload(anna, id, png)]
  const gift = await giftWith(id, { image: `gift-photo:${path}`, private_owner_user_id: anna.id })
  const removal = async (who: Person, file: string) =>
    removeGiftFileIfUnused(file, who.id, await testDatabase())

  // `ok` is false when the database answers null, which tells a caller without rights from a file
  // that is still in use.
  expect(await removal(stranger, unsaved)).toEqual({ ok: false, removed: false, inUse: false })
  // The gift is private to somebody else, yet it still holds the file: a removal must not go by
  // what the caller can see.
  expect(await removal(ben, path)).toEqual({ ok: true, removed: false, inUse: true })
  expect(await removal(ben, unsaved)).toEqual({ ok: true, removed: true, inUse: false })
  expect(await addressFor(anna, unsaved)).toBe('')
  await asOwner((query) => query('delete from items where id = $1', [gift]))
  expect(await removal(anna, path)).toEqual({ ok: true, removed: true, inUse: false })
})

test('files that no gift carries are removed after a day', async () => {
  const { id, anna } = await household()
  const [forgotten, carried] = [await upload(anna, id, png), await upload(anna, id, png)]
  await giftWith(id, { image: `gift-photo:${carried}` })
  // Hands the function a later time instead of waiting. At 23 hours the forgotten file must still
  // be there, at 25 it must be gone.
  const sweep = (hours: number) =>
    asOwner((query) =>
      query('select access.remove_unused_gift_files(now() + make_interval(hours => $1))', [hours]),
    )

  await sweep(23)
  expect(await addressFor(anna, forgotten)).toBeTruthy()
  await sweep(25)
  expect(await addressFor(anna, forgotten)).toBe('')
  expect(await addressFor(anna, carried)).toBeTruthy()
})

test('without a setting, the key to sign with is made once and lies beside the database', async () => {
  // The folder `data` doesn't exist yet, so `signingKey` has to make it too.
  const DATA_DIR = join(mkdtempSync(join(tmpdir(), 'tovera-signing-')), 'data')
  const key = await signingKey({ DATA_DIR })
  expect(key).toMatch(/^[0-9a-f]{64}$/)
  // The next start finds it in its file.
  expect(readFileSync(join(DATA_DIR, 'signing-key'), 'utf8')).toBe(key)
  // None of the permission bits for group and others may be set, which holds for a file made with
  // mode 0o600.
  expect(statSync(join(DATA_DIR, 'signing-key')).mode & 0o077).toBe(0)
  // The slash at the end makes this another entry in the map of remembered keys, so the key has to
  // come from the file.
  expect(await signingKey({ DATA_DIR: `${DATA_DIR}/` })).toBe(key)
})

type Person = { id: string }
const here = 'http://localhost:3000'

/**
 * Built anew for each call. The key is given, so an address signed with one service is accepted by
 * the next, and no key file is touched.
 */
const service = async () => ({
  settings: readSettings({ SIGNING_KEY: 'k'.repeat(32) }),
  database: await testDatabase(),
})

/** Empty when the person may not see the file. */
const addressFor = async (person: Person, path: string) =>
  (await addressesOfGiftFiles([path], person.id, await service())).get(path) ?? ''

/**
 * The uploader's id stands before the two dashes, and the random part makes each path a new one.
 */
const pathFor = (householdId: string, uploaderId: string) =>
  `${householdId}/${uploaderId}--${randomUUID()}.png`

async function upload(person: Person, householdId: string, bytes: Buffer) {
  const path = pathFor(householdId, person.id)
  expect((await send(person, path, bytes)).status).toBe(200)
  return path
}

/**
 * Starts a sign-in of its own for each request and sends both its parts as a bearer token, so
 * tests need no session to hand around.
 */
async function send(person: Person, path: string, body: Buffer) {
  const { cookie, key } = await asOwner((query) => startSignIn(query, person.id))
  const headers = { authorization: `Bearer ${cookie}.${key}` }
  return ask(`/backend/v1/files/gift-photos/${path}`, { method: 'POST', headers, body: new Uint8Array(body) })
}

const ask = async (path: string, init?: RequestInit) =>
  answer(new Request(here + path, init), await service())

/**
 * Columns and placeholders come from the same object, so they keep the same order: with an image
 * alone, this is `(household_id,name,image) values ($1,$2,$3)`. The keys go into the statement as
 * they are and must be names of columns.
 */
async function giftWith(householdId: string, more: Record<string, string>) {
  const values = { household_id: householdId, name: 'Scarf', ...more }
  const [gift] = await asOwner((query) =>
    query<{ id: string }>(
      `insert into items (${Object.keys(values)}) values (${Object.keys(values).map((_, n) => `$${n + 1}`)}) returning id`,
      Object.values(values),
    ),
  )
  return gift?.id
}
