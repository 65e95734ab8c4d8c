/*
 * Checks who can still open an account, and whose list is in it, after its address is confirmed,
 * its password changed or somebody signs in from elsewhere. Each device is a browser with a device
 * key and perhaps a guest list, and rooms named after people stand for what is on that list. A
 * large table combines ways an account came about with what its owner does next, and then tries
 * each old way in. The later tests cover shared devices, repeated links and steps that run at the
 * same time. Two of them need a real Postgres, as they depend on several connections at once.
 */
import { mkdtempSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { beforeAll, expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { codeMailedTo } from '~/tests/outbox'
import { signInProvider } from '~/tests/sign-in-provider'
import { visitor } from '~/tests/visitor'
import { asCaller } from '../database/as-caller'
import type { Service } from '../service'
import { readSettings } from '../settings'
import { beginAccount } from './begin-account'
import { callerOf } from './caller'
import { findDataCaller } from './connected-apps/data-caller'
import { authEndpoints } from './endpoints'
import { hashOf, newKey } from './keys'
import { finishProvider } from './providers/visit'

let service: Service
/** Whoever continues with the provider. */
const person = { sub: '', email: '', email_verified: true }
beforeAll(async () => {
  // The provider is handed this very object, and tests change its fields later to choose who signs
  // in. Putting a new object in its place would not reach the provider.
  const { issuer } = await signInProvider(person)
  const settings = readSettings({
    DATA_DIR: mkdtempSync(join(tmpdir(), 'tovera-whose-')),
    GOOGLE_ISSUER: issuer,
    GOOGLE_CLIENT_ID: 'tovera',
    GOOGLE_CLIENT_SECRET: 'hush',
    CONNECTED_APPS: JSON.stringify([{ id: 'notes', returnAddresses: ['https://notes.example/'] }]),
  })
  service = { settings, database: await testDatabase() }
})

const redirectTo = 'http://localhost:3000/auth/callback'
/**
 * The password an account starts with, and the one chosen after it.
 */
const [earlier, later] = ['tinsel and holly', 'mistletoe and wine']
/**
 * All tests share one database, so the number keeps an address from being used twice.
 */
let count = 0
const newAddress = (name: string) => `${name}-${++count}@example.test`
const rows = <Row>(text: string, values?: unknown[]) =>
  service.database.asServer((query) => query<Row>(text, values))

type Device = Awaited<ReturnType<typeof newDevice>>

/** A browser with its own key, and perhaps a guest who has put somebody on their list. */
async function newDevice(onList?: string, from?: { origin: string }) {
  // The methods below ask this browser itself. Its key changes with each sign-in, while the spread
  // copies values just once.
  const browser = visitor(service, from)
  const deviceKey = newKey()
  const device = {
    ...browser,
    tries: browser.refusal,
    // Sends the same device key each time, so a link opened twice is recognisably opened by the
    // same browser.
    opens: (link: { code: string }) => browser.asks('link', { ...link, deviceKey }),
    // Walks through the whole visit without a page: asks for the provider's address, takes the
    // redirect it answers with, gives that to the server as the return, and opens the code found
    // behind the # of the last address. The address also serves as sub, so the same address is the
    // same person at the provider.
    async continuesWithProvider(email: string) {
      Object.assign(person, { sub: email, email })
      const { address } = await browser.asks('provider', { provider: 'google', redirectTo, deviceKey })
      // The redirect must not be followed, because its location is what the next step needs.
      const sent = await fetch(String(address), { redirect: 'manual' })
      const back = await finishProvider(new Request(sent.headers.get('location') ?? ''), service, {})
      return device.opens({ code: new URL(back.headers.get('location') ?? '', redirectTo).hash.slice(1) })
    },
    async plansFor(name: string) {
      // Asked anew each time, since signing in can give this device another user.
      const { userId } = await callerOf(browser.request('/'), service)
      await asCaller(service.database, userId, async (query) => {
        const [home] = await query<{ id: string }>('select api.ensure_default_household() as id')
        await query('insert into api.rooms (id, household_id, name) values (gen_random_uuid(), $1, $2)', [
          home?.id,
          name,
        ])
      })
    },
    // Tells apart nobody signed in, which is null, from an empty list, which is an empty text.
    // Names are sorted and joined with a comma and no space, as in Leo,Mum.
    async reads() {
      const { userId } = await callerOf(browser.request('/'), service)
      if (!userId) return null
      const people = await asCaller(service.database, userId, (query) =>
        query<{ name: string }>('select name from api.rooms order by name'),
      )
      return people.map(({ name }) => name).join()
    },
  }
  // Without a name no guest is started, so the device stays signed out until a test signs it in.
  if (onList) {
    await browser.asks('guest')
    await device.plansFor(onList)
  }
  return device
}

const lastMailTo = (email: string, mails = 1) => codeMailedTo(email, service.settings, mails)

/** An application that may act for whoever is signed in on a device, and one that was approved and has yet to begin. */
async function letsAppIn(device: Device) {
  // The rows are written for whoever is signed in now. The function given back looks up the user
  // again, so it notices when the account has moved to another one or has dropped its
  // applications.
  const { userId } = await callerOf(device.request('/'), service)
  const token = newKey()
  await rows(
    `insert into connected_apps (user_id, app_id, code_hash, access_hash, access_expires_at, refresh_hash, expires_at)
     values ($1, 'notes', $2, $3, now() + interval '1 hour', $4, now() + interval '1 day')`,
    [userId, hashOf(newKey()), hashOf(token), hashOf(newKey())],
  )
  // Approved, but with no token yet. It would turn into access later, so it must go whenever the
  // application itself goes.
  const request = hashOf(newKey())
  await rows(
    `insert into app_requests (id_hash, app_id, return_address, code_challenge, user_id, approved, expires_at)
     values ($1, 'waiting', '', '', $2, true, now() + interval '10 minutes')`,
    [request, userId],
  )
  const authorization = `Bearer ${token}`
  /** Whether one of them acts for whoever is signed in on this device now. */
  return async (device: Device) => {
    const { userId } = await callerOf(device.request('/'), service)
    const asking = new Request('http://localhost:3000/', { headers: { authorization } })
    const acting = await service.database.asServer((query) => findDataCaller(query, asking, service.settings))
    // Matches by user as well, so a request left with a former user of the device doesn't count.
    const waiting = await rows('select from app_requests where id_hash = $1 and user_id = $2', [
      request,
      userId,
    ])
    // Either one is enough to say that an application still has a way in.
    return acting.userId === userId || waiting.length > 0
  }
}

/** What an account can be, made by its first device. */
const states = {
  // Stops before the link is opened, so the address and the password are still waiting and the
  // user is a guest.
  async 'address asked'(first: Device, email: string) {
    await first.asks('update', { email, password: earlier, redirectTo })
  },
  // Confirms without any password, so what remains are the sign-in and the application.
  async confirmed(first: Device, email: string) {
    await first.asks('update', { email, redirectTo })
    await first.opens(await lastMailTo(email))
  },
  async 'with password'(first: Device, email: string) {
    await first.asks('update', { email, password: earlier, redirectTo })
    await first.opens(await lastMailTo(email))
  },
  async 'with provider'(first: Device, email: string) {
    await first.continuesWithProvider(email)
  },
}

/** What the owner of its address can do, on the first device or on another one, which has a list too. */
const presses = {
  'opens the link': async (on: Device, email: string) => on.opens(await lastMailTo(email)),
  'chooses a password': (on: Device) => on.asks('update', { password: later }),
  'signs in with the password': (on: Device, email: string) =>
    on.asks('password', { email, password: earlier }),
  'continues with the provider': (on: Device, email: string) => on.continuesWithProvider(email),
  async 'opens a reset link'(on: Device, email: string) {
    // Counts the links already mailed to this address, to wait for the one after them. With a
    // confirmation sent before, the reset link is in mail 2, and asking for the first would open
    // the wrong one. Visits to a provider leave a row here too, but no mail.
    const { length } = await rows(`select from link_codes where email = $1 and purpose <> 'provider'`, [
      email,
    ])
    await on.asks('password-reset', { email, redirectTo })
    await on.opens(await lastMailTo(email, length + 1))
  },
  async 'resets the password'(on: Device, email: string) {
    // The reset link alone only signs in. The old password goes with the second step.
    await presses['opens a reset link'](on, email)
    await on.asks('update', { password: later })
  },
}

type Row = [
  state: keyof typeof states,
  on: 'here' | 'elsewhere',
  press: keyof typeof presses,
  /** What of this opens the account afterwards, besides the device that pressed. */
  opens: string,
]

// Whoever confirms the address or chooses a password holds the account alone. Any other way in lets one more in.
test.each<Row>([
  ['address asked', 'here', 'opens the link', 'password'],
  ['address asked', 'here', 'continues with the provider', ''],
  ['address asked', 'elsewhere', 'opens the link', ''],
  ['address asked', 'elsewhere', 'continues with the provider', ''],
  ['confirmed', 'here', 'chooses a password', ''],
  ['confirmed', 'elsewhere', 'continues with the provider', 'first device, application'],
  ['confirmed', 'elsewhere', 'opens a reset link', 'first device, application'],
  ['confirmed', 'elsewhere', 'resets the password', ''],
  ['with password', 'here', 'chooses a password', ''],
  ['with password', 'elsewhere', 'signs in with the password', 'first device, application, password'],
  ['with password', 'elsewhere', 'continues with the provider', 'first device, application, password'],
  ['with password', 'elsewhere', 'opens a reset link', 'first device, application, password'],
  ['with password', 'elsewhere', 'resets the password', ''],
  ['with provider', 'elsewhere', 'continues with the provider', 'first device, application'],
  ['with provider', 'elsewhere', 'opens a reset link', 'first device, application'],
  ['with provider', 'elsewhere', 'resets the password', ''],
])('%s, %s: whoever %s leaves open: %s', async (state, on, press, expected) => {
  const email = newAddress('owner')
  // Both devices get a list, so the test can also see that whoever presses loses nothing.
  const [first, other] = [await newDevice('Mum'), await newDevice('Dad')]
  const stray = newAddress('mistyped')
  // An address typed wrongly before the right one. Its link is mailed and never opened, and in no
  // row of the table may it open anything at the end.
  await first.asks('update', { email: stray, redirectTo })
  await states[state](first, email)
  const app = await letsAppIn(first)
  const presser = on === 'here' ? first : other
  await presses[press](presser, email)

  // Written after the press, so another device can read it only if it is in the same account now.
  // Its older names would prove nothing, as they may have been there before.
  await presser.plansFor('Added later')
  expect(await presser.reads()).toContain(on === 'here' ? 'Mum' : 'Dad')
  const shown = async (device: Device) => (await device.reads())?.includes('Added later')
  // The order matters: the tries further down can sign the other device in anew, and it may be the
  // one that pressed, so the first device and the application are looked at before. A try gives
  // undefined when it succeeds, hence the negation. For a confirmed account continued with the
  // provider elsewhere, the list is first device, application and three times false, which joins
  // to the expected text.
  const open = [
    on === 'elsewhere' && (await shown(first)) && 'first device',
    (await app(presser)) && 'application',
    !(await other.tries('password', { email, password: earlier })) && 'password',
    !(await other.tries('link', await lastMailTo(stray))) && 'mistyped address',
    !(await other.tries('link/again', await lastMailTo(stray))) && 'its renewal',
  ]
  expect(open.filter(Boolean).join(', ')).toBe(expected)
})

test('an application that a stranger lets in while the owner confirms the address stays out', async () => {
  const email = newAddress('nana')
  const [stranger, nana] = [await newDevice('Mum'), await newDevice()]
  await stranger.asks('update', { email, redirectTo })
  const link = await lastMailTo(email)
  // The request is written by hand and belongs to nobody until the stranger approves it.
  const authorization_id = newKey()
  await rows(
    `insert into app_requests (id_hash, app_id, return_address, code_challenge, expires_at)
     values ($1, 'notes', 'https://notes.example/', '', now() + interval '10 minutes')`,
    [hashOf(authorization_id)],
  )
  // Not awaited here, so the approval runs alongside the opening of the link.
  const approving = authEndpoints['POST /oauth/approve']?.(
    stranger.request('/', { authorization_id }),
    service,
    {},
  )
  // Either may come first, and the approval may fail, so its result is not looked at. What counts
  // is the state afterwards.
  await Promise.allSettled([approving, nana.opens(link)])
  expect(await nana.reads()).toBe('Mum')
  const { userId } = await callerOf(nana.request('/'), service)
  // Had the approval landed on the account, its row would still carry this user.
  expect(await rows('select from app_requests where user_id = $1', [userId])).toEqual([])
})

test('a press whose answer got lost can be repeated in that browser, until there is a new password', async () => {
  const email = newAddress('bad-line')
  const [laptop, phone] = [await newDevice('Mum'), await newDevice()]
  await laptop.asks('update', { email, redirectTo })
  const link = await lastMailTo(email)
  // Keeps the guest's keys from before the link was opened, like a browser that never received the
  // answer with its new ones.
  const lost = laptop.request('/')
  await laptop.opens(link)
  expect((await callerOf(lost, service)).userId).toBeNull()
  // The old keys open nothing, but they are still enough to tell the page that its list is in an
  // account.
  expect(await (await authEndpoints['POST /auth/user']?.(lost, service, {}))?.json()).toMatchObject({
    user: null,
    isInAccount: true,
  })
  // The same code with another device key is refused, so a repeat is for the browser that opened
  // it first.
  expect(await phone.tries('link', { ...link, deviceKey: newKey() })).toBe('link_used')
  await laptop.opens(link)
  expect(await laptop.reads()).toBe('Mum')
  // From here on a repeat would get around the new password, so even the first browser is refused.
  await laptop.asks('update', { password: earlier })
  await expect(laptop.opens(link)).rejects.toMatchObject({ code: 'link_used' })
})

test("somebody else's list waits on a shared device, and is there again once they have signed out", async () => {
  const email = newAddress('mum')
  const [own, tablet] = [await newDevice('Leo'), await newDevice('Necklace for Mum')]
  await states['with password'](own, email)
  // Mum signs in on a device with somebody else's list. With leavesList that list is put aside in
  // a cookie instead of joining her account.
  await tablet.asks('password', { email, password: earlier, leavesList: true })
  expect(await tablet.reads()).toBe('Leo')
  await tablet.asks('sign-out')
  expect(await tablet.reads()).toBeNull()
  // Starting a guest finds the keys put aside and goes on with that list, and empties the cookie.
  await tablet.asks('guest')
  expect(await tablet.reads()).toBe('Necklace for Mum')
  // This time nothing is left behind, so the guest's list joins the account.
  await tablet.asks('password', { email, password: earlier })
  expect(await tablet.reads()).toBe('Leo,Necklace for Mum')
  await tablet.asks('sign-out')
  await tablet.asks('guest')
  // Nothing waits any more, so this is a new guest with an empty list, and the one that moved
  // doesn't come back.
  expect(await tablet.reads()).toBe('')
})

test('a list that went into an account while it waited on a shared device is asked to be opened there', async () => {
  const [mums, leos] = [newAddress('mum'), newAddress('leo')]
  const [own, tablet, phone] = [
    await newDevice('Leo'),
    await newDevice('Necklace for Mum'),
    await newDevice(),
  ]
  await states['with password'](own, mums)
  // The waiting guest has already asked for an address of its own, so its list can become an
  // account while Mum is signed in on the tablet.
  await tablet.asks('update', { email: leos, redirectTo })
  await tablet.asks('password', { email: mums, password: earlier, leavesList: true })
  // Opening the link elsewhere begins Leo's account with the list and ends the guest's sign-in
  // that the tablet put aside.
  await phone.opens(await lastMailTo(leos))
  expect(await phone.reads()).toBe('Necklace for Mum')
  await tablet.asks('sign-out')
  // The keys put aside no longer renew, but the ended sign-in is found by its key. The tablet gets
  // the old keys back, so that the next question can be answered with isInAccount.
  await tablet.asks('guest')
  expect(await tablet.asks('user')).toMatchObject({ user: null, isInAccount: true })
  // Whoever starts a list of their own gets one.
  await tablet.asks('guest')
  // The attempt before emptied the cookie of the waiting list, so this one makes a new guest.
  expect(await tablet.reads()).toBe('')
})

test('a phone shell, which can put no list aside, takes it along', async () => {
  const email = newAddress('shell')
  const own = await newDevice('Leo')
  await states['with password'](own, email)
  const shell = await newDevice('Mum', { origin: 'https://localhost' })
  // Makes sure this visitor really shows its key in a header, as that is what decides the next
  // step.
  expect(shell.request('/').headers.get('authorization')).toMatch(/^Bearer /)
  // Asks to leave the list, but with an authorization header there is no cookie to keep it in.
  // Leaving it would lose it, so it joins the account.
  await shell.asks('password', { email, password: earlier, leavesList: true })
  expect(await shell.reads()).toBe('Leo,Mum')
})

test.each([
  ['the device that made it', true],
  ['another device', false],
])('a family link made before the address was confirmed on %s stays open: %s', async (_where, staysOpen) => {
  const email = newAddress('sharer')
  const [first, other] = [await newDevice('Mum'), await newDevice()]
  // Saves the sharing of the one room named Mum and returns its token. Saving again gives the same
  // token while the old link holds, and a new one after it was withdrawn.
  const familyLink = async (device: Device) => {
    const { userId } = await callerOf(device.request('/'), service)
    const [shared] = await asCaller(service.database, userId, (query) =>
      query<{ token: string }>(
        `select api.manage_shared_list('save', id, '{}') ->> 'token' as token from api.rooms where name = 'Mum'`,
      ),
    )
    return shared?.token
  }
  const token = await familyLink(first)
  await first.asks('update', { email, redirectTo })
  const presser = staysOpen ? first : other
  await presser.opens(await lastMailTo(email))
  const now = await familyLink(presser)
  expect(now).toMatch(/^[0-9a-f]{64}$/)
  expect(now === token).toBe(staysOpen)
  // Asks without any user, as anybody would who was sent the link, so the token alone decides.
  const opening = asCaller(service.database, null, (query) =>
    query('select api.get_shared_list($1)', [token]),
  )
  if (staysOpen) await expect(opening).resolves.toHaveLength(1)
  else await expect(opening).rejects.toThrow()
})

test('whoever is signing in with a password is out once there is a new one, however close together', async () => {
  const email = newAddress('thief')
  const own = await newDevice('Mum')
  await states['with password'](own, email)
  // Each round changes the password one step later in the sign-in: before its first, second or
  // third piece of database work.
  for (const [place, next] of ['one more song', 'two turtle doves', 'three french hens'].entries()) {
    let steps = 0
    const between: Service = {
      ...service,
      database: {
        ...service.database,
        // Steps in just before the chosen piece of work. The owner uses the ordinary service, so
        // their change isn't counted among the steps.
        asServer: async (work) => {
          if (steps++ === place) await own.asks('update', { password: next })
          return service.database.asServer(work)
        },
      },
    }
    const thief = visitor(between)
    // The password that is right until this round changes it. In the second round that is one more
    // song, which the first round set.
    const password = ['tinsel and holly', 'one more song', 'two turtle doves'][place]
    expect(await thief.refusal('password', { email, password })).toBe('invalid_credentials')
    // Shows that the change did happen during the sign-in. With place 2 there must have been at
    // least three steps, or the round would have tested nothing.
    expect(steps).toBeGreaterThan(place)
  }
})

test.runIf(inject('postgres'))(
  'a list goes to the first of two who confirm an address for it at once',
  async () => {
    const first = await newDevice('Mum')
    const { userId } = await callerOf(first.request('/'), service)
    const [owner, stranger] = [newAddress('owner'), newAddress('stranger')]
    const begin = (email: string) =>
      service.database.asServer((query) => beginAccount(query, userId, { email, choosesPassword: true }))
    let second: ReturnType<typeof begin> | undefined
    // Holds the first piece of work open while the second begins for the same guest.
    await service.database.asServer(async (query) => {
      await beginAccount(query, userId, { email: owner, choosesPassword: true })
      second = begin(stranger)
      const waiting = `select from pg_stat_activity where datname = current_database() and wait_event_type = 'Lock'`
      // Leaves only when the second one is really waiting for a lock. Without this the first could
      // finish before the second had started, and they would never meet.
      await expect.poll(() => rows(waiting), { timeout: 20_000 }).toHaveLength(1)
    })
    // The second goes on after the first has ended, finds the list taken and gets an account of
    // another user.
    expect((await second)?.userId).not.toBe(userId)
    expect(await rows('select email from users where id = $1', [userId])).toEqual([{ email: owner }])
  },
)

test.runIf(inject('postgres'))(
  'of many devices that sign in while a new password is chosen, none stays in, and no list is lost',
  async () => {
    const email = newAddress('busy')
    const own = await newDevice('Own')
    await states['with password'](own, email)
    const names = Array.from({ length: 5 }, (_, place) => `Person ${place}`)
    const guests = await Promise.all(names.map((name) => newDevice(name)))
    // Five sign-ins with the old password and one change of it start together, in an order that
    // differs from run to run.
    const pressed = [
      ...guests.map((guest) => guest.tries('password', { email, password: earlier })),
      own.tries('update', { password: later }),
    ]
    // A device may get in before the change or be refused after it, but no other answer will do,
    // such as an error from two that block each other.
    for (const refused of await Promise.all(pressed))
      expect([undefined, 'invalid_credentials']).toContain(refused)
    // Signs in anew, to read the account as it is once everything has settled.
    await own.asks('password', { email, password: later })
    const brought = (await own.reads())?.split(',') ?? []
    const left = await Promise.all(guests.map((guest) => guest.reads()))
    // A guest who was refused still has exactly their own name on their list.
    const stayed = names.filter((name) => left.includes(name))
    expect(left.filter((list) => list?.includes('Own'))).toEqual([])
    // Each name must be in the account or still with its guest, and in just one of the two. If
    // Person 0 and Person 3 got in, those come from the account and the other three from their
    // devices. A lost list would be missing here, and a copied one would appear twice.
    expect([...brought, ...stayed].sort()).toEqual(['Own', ...names])
  },
)
