/*
 * Runs the OAuth flow from end to end against the server's own `answer`, with openid-client as the
 * application and no network between them. `setOff` asks for access, somebody from `guest`
 * decides, and `connect` joins the two and hands back `redeem`, which trades the code for tokens.
 * Whether access still holds is then read off `householdOf`. The service and its database are set
 * up once and shared, so tests that need a person make a new guest.
 */
import { randomUUID } from 'node:crypto'
import { setTimeout } from 'node:timers/promises'
import {
  allowInsecureRequests,
  authorizationCodeGrant,
  buildAuthorizationUrl,
  type Configuration,
  calculatePKCECodeChallenge,
  customFetch,
  discovery,
  None,
  randomPKCECodeVerifier,
  refreshTokenGrant,
  tokenRevocation,
} from 'openid-client'
import { beforeAll, expect, inject, test } from 'vitest'
import { answer } from '~/server/http/answer'
import { backendPath } from '~/server/http/backend-path'
import { testDatabase } from '~/tests/database'
import { visitor } from '~/tests/visitor'
import { catalogueOf } from '../../data/catalogue'
import type { Service } from '../../service'
import { readSettings } from '../../settings'
import { endApps } from './end-apps'
import { authorizationServerMetadata } from './metadata'

/**
 * Discovery compares the issuer in the metadata with the address it was given, so both have to be
 * built from this one value.
 */
const origin = 'http://localhost:3000'
const returnAddress = 'https://notes.example/connected'

let service: Service
/** A connected application, built with an ordinary client library. */
let notes: Configuration

beforeAll(async () => {
  // Both applications share one return address, so only the id tells them apart.
  const apps = [
    { id: 'notes', name: 'Notes', returnAddresses: [returnAddress] },
    { id: 'other', returnAddresses: [returnAddress] },
  ]
  service = {
    settings: readSettings({ CONNECTED_APPS: JSON.stringify(apps) }),
    database: await testDatabase(),
  }
  notes = await client('notes')
})

/**
 * `None()` makes this a public client, which sends its id and no secret, and the library refuses
 * plain http unless `allowInsecureRequests` is given.
 */
const client = (id: string) =>
  discovery(new URL(origin), id, undefined, None(), {
    algorithm: 'oauth2',
    execute: [allowInsecureRequests],
    // The library's lookup of the metadata is answered on the spot; its calls for tokens and
    // revocation go through the server's real routes.
    [customFetch]: async (address, options) =>
      address.includes('/.well-known/')
        ? Response.json(authorizationServerMetadata(origin))
        : answer(new Request(address, options as RequestInit), service),
  })

/** Sends somebody's browser off to ask for access; answers where it is led. */
async function setOff(app: Configuration, change: Record<string, string> = {}) {
  // Only the challenge travels in the address, so the verifier has to be handed back for redeeming
  // later. `change` is spread last and can therefore replace any parameter, `client_id` included.
  const verifier = randomPKCECodeVerifier()
  const address = buildAuthorizationUrl(app, {
    redirect_uri: returnAddress,
    state: 'kept',
    code_challenge: await calculatePKCECodeChallenge(verifier),
    code_challenge_method: 'S256',
    ...change,
  })
  const { headers } = await answer(new Request(address), service)
  // The location may be a path of our own, which needs a base; an absolute return address ignores
  // it. The id is null when the request was turned away.
  const place = new URL(headers.get('location') ?? '', origin)
  return { verifier, place, authorization_id: place.searchParams.get('authorization_id') }
}

async function guest() {
  const browser = visitor(service)
  await browser.asks('guest')
  // Gives the body whatever the status, so that a refusal can be matched by its `code`.
  const ask = async (path: string, authorization_id: string | null) => {
    const request = browser.request(`${backendPath}/oauth/${path}`, { authorization_id })
    return (await answer(request, service)).json()
  }
  return { browser, ask }
}

/** What the gateway lets the holder of a token do: their own household, or the refusal. */
async function householdOf(token: string) {
  const request = new Request(`${origin}${backendPath}/procedures/ensure_default_household`, {
    method: 'POST',
    headers: { authorization: `Bearer ${token}` },
    body: '{}',
  })
  const answered = await (await answer(request, service)).json()
  // A refusal is an object with a `code`. A success is a bare string, which has none, so the
  // household's id itself comes back.
  return answered?.code ?? answered
}

/**
 * Stops short of redeeming, so each test chooses when, how often and with which verifier the code
 * is brought.
 */
async function connect(app = notes) {
  const somebody = await guest()
  const { verifier, authorization_id } = await setOff(app)
  const { redirect_url } = await somebody.ask('approve', authorization_id)
  const redeem = (address = redirect_url, pkceCodeVerifier = verifier) =>
    authorizationCodeGrant(app, new URL(address), { pkceCodeVerifier, expectedState: 'kept' })
  return { ...somebody, authorization_id, redeem, redirect_url }
}

test('an application acts as its user, with renewed tokens, until it gives the access back', async () => {
  const { browser, ask, authorization_id, redeem } = await connect()
  const tokens = await redeem()
  // The browser and the application must get the same household, which shows that the token acts
  // for this very person.
  const own = await answer(browser.request(`${backendPath}/procedures/ensure_default_household`), service)
  expect(await householdOf(tokens.access_token)).toBe(await own.json())

  const renewed = await refreshTokenGrant(notes, tokens.refresh_token ?? '')
  // Renewing overwrites `access_hash` in the same row, so the earlier access token ends at once,
  // although its hour isn't over.
  expect(await householdOf(tokens.access_token)).toBe('sign_in_needed')
  expect(await householdOf(renewed.access_token)).toMatch(/^[0-9a-f-]{36}$/)

  // Going back to the page that asked leads on to the application, with a code of its own.
  const again = await ask('request', authorization_id)
  expect((await redeem(again.redirect_url)).access_token).not.toBe(tokens.access_token)

  await tokenRevocation(notes, renewed.refresh_token ?? '')
  expect(await householdOf(renewed.access_token)).toBe('sign_in_needed')
  expect(await ask('request', authorization_id)).toMatchObject({ code: 'authorization_unknown' })
})

test('somebody ends the access of one application, and the others keep theirs', async () => {
  const { browser, ask, authorization_id, redeem } = await connect()
  const { access_token } = await redeem()
  const other = await client('other')
  const asked = await setOff(other)
  // The same guest approves both, so the two rows share a `user_id` and differ only in `app_id`,
  // by which `endApps` tells them apart.
  const { redirect_url } = await ask('approve', asked.authorization_id)
  const others = await authorizationCodeGrant(other, new URL(redirect_url), {
    pkceCodeVerifier: asked.verifier,
    expectedState: 'kept',
  })
  const { user } = await browser.asks('user')
  await service.database.asServer((query) => endApps(query, user?.id ?? '', 'notes'))
  expect(await householdOf(access_token)).toBe('sign_in_needed')
  expect(await ask('request', authorization_id)).toMatchObject({ code: 'authorization_unknown' })
  expect(await householdOf(others.access_token)).toMatch(/^[0-9a-f-]{36}$/)
})

test.runIf(inject('postgres'))('access that is just being given ends with the rest', async () => {
  // Approved but not redeemed: there is a request with a code, and no row in `connected_apps` yet.
  const { browser } = await connect()
  const { user } = await browser.asks('user')
  const { asServer } = service.database
  let ending: Promise<void> | undefined
  await asServer(async (query) => {
    // Does by hand what redeeming a code does, in two steps with a pause. This update locks the
    // request's row until the transaction ends.
    await query('update app_requests set code_hash = null where user_id = $1', [user?.id])
    // A second transaction, whose first deletion has to wait for that lock. Were `connected_apps`
    // emptied first, it would miss the row inserted below, and the access would survive.
    ending = asServer((query) => endApps(query, user?.id ?? ''))
    // Leaves the deletion half a second to arrive at the lock. Waiting for it without a limit
    // would never end, since it can't finish before this transaction does.
    await Promise.race([ending, setTimeout(500)])
    await query(
      `insert into connected_apps (
         user_id, app_id, code_hash, access_hash, refresh_hash, access_expires_at, expires_at)
       values ($1, 'notes', 'code', 'access', 'refresh', now(), now() + interval '1 day')`,
      [user?.id],
    )
  })
  // The lock is gone and the new row is committed, so the deletion goes on to `connected_apps` and
  // finds it.
  await ending
  expect(
    await asServer((query) => query('select from connected_apps where user_id = $1', [user?.id])),
  ).toEqual([])
})

test('a request names its application, and one person decides it once', async () => {
  const anna = await guest()
  const ben = await guest()
  const { authorization_id } = await setOff(notes)
  expect(await anna.ask('request', authorization_id)).toEqual({ client: { name: 'Notes' } })
  const denied = { redirect_url: `${returnAddress}?error=access_denied&state=kept` }
  expect(await anna.ask('deny', authorization_id)).toEqual(denied)
  // Once decided, the request answers with the way back in place of the application's name.
  expect(await anna.ask('request', authorization_id)).toEqual(denied)
  // The row now carries Anna's id, so Ben gets the same refusal as for an id that doesn't exist.
  for (const path of ['request', 'approve'])
    expect(await ben.ask(path, authorization_id)).toMatchObject({ code: 'authorization_unknown' })
  expect(await anna.ask('approve', 'made-up')).toMatchObject({ code: 'authorization_unknown' })
})

// The first two stay on our own page, as the return address isn't known to belong to the
// application; the others go back to it with an error and the state. Addresses are compared as
// whole strings, so a single added slash is enough to be turned away.
test.each([
  ['an unknown application', { client_id: 'stranger' }, '/oauth/consent'],
  ['a return address that is not registered', { redirect_uri: `${returnAddress}/` }, '/oauth/consent'],
  [
    'no protection for the code',
    { code_challenge_method: 'plain' },
    `${returnAddress}?error=invalid_request&state=kept`,
  ],
  [
    'tokens in the address',
    { response_type: 'token' },
    `${returnAddress}?error=unsupported_response_type&state=kept`,
  ],
])('%s gets nobody asked', async (_what, change, expected) => {
  expect((await setOff(notes, change)).place.href).toBe(new URL(expected, origin).href)
})

test('a code serves its own application alone, and ends the access when it comes back', async () => {
  const { redeem, redirect_url } = await connect()
  const refused = { error: 'invalid_grant' }
  // A wrong verifier matches no request and spends nothing, which is why the right one still works
  // next.
  await expect(redeem(redirect_url, randomPKCECodeVerifier())).rejects.toMatchObject(refused)
  const { access_token } = await redeem()
  // The code was cleared from its request by the first redemption, so this one gives nothing and
  // deletes the access found by the code's hash.
  await expect(redeem()).rejects.toMatchObject(refused)
  expect(await householdOf(access_token)).toBe('sign_in_needed')
})

test('a renewed token that comes back ends the access too', async () => {
  const { refresh_token = '' } = await (await connect()).redeem()
  // The token is still current but belongs to `notes`. Nothing matches and nothing is deleted, so
  // `notes` can renew with it right after.
  await expect(refreshTokenGrant(await client('other'), refresh_token)).rejects.toMatchObject({
    error: 'invalid_grant',
  })
  const { access_token } = await refreshTokenGrant(notes, refresh_token)
  // By now its hash has moved to `spent_refresh_hash`, and bringing it again deletes the row,
  // along with the newer access token.
  await expect(refreshTokenGrant(notes, refresh_token)).rejects.toMatchObject({ error: 'invalid_grant' })
  expect(await householdOf(access_token)).toBe('sign_in_needed')
})

test('an application views and adds, and gets a refusal for all else that there is', async () => {
  const { access_token } = await (await connect()).redeem()
  const asks = async (path: string, body: object) => {
    const headers = { authorization: `Bearer ${access_token}` }
    const request = { method: 'POST', headers, body: JSON.stringify(body) }
    return (await answer(new Request(`${origin}${backendPath}/${path}`, request), service)).status
  }
  const home = { household_id: await householdOf(access_token) }
  const mum = { ...home, id: randomUUID(), name: 'Mum' }
  expect(await asks('tables/rooms', { action: 'insert', values: [mum] })).toBe(200)
  const scarf = { _household_id: home.household_id, _values: { name: 'Scarf' }, _room_ids: [mum.id] }
  expect(await asks('procedures/create_item_with_recipients_atomic', scarf)).toBe(200)

  // Tables and procedures come from the catalogue, so one that is added later is tried too, and
  // fails the test if it is open to applications.
  const { tables, procedures } = await catalogueOf(service.database)
  const open: string[] = []
  const note = async (what: string, path: string, body: object) => {
    // Only a 403 counts as closed. Any other status, even a failure over the made-up values, puts
    // the name on the list.
    if ((await asks(path, body)) !== 403) open.push(what)
  }
  for (const [table, columns] of tables) {
    await note(`read ${table}`, `tables/${table}`, { action: 'read' })
    // Reports are anybody's to make.
    if (['analytics_events', 'client_error_events'].includes(table)) continue
    const [column = ''] = columns.keys()
    const [values, where] = [{ [column]: randomUUID() }, { [column]: null }]
    const again = { columns: [column], existing: 'update' }
    // Tried on `rooms` as well: applications may insert there, but not with `onConflict`, which
    // could change a room that exists.
    await note(`replace ${table}`, `tables/${table}`, {
      action: 'insert',
      values: [values],
      onConflict: again,
    })
    await note(`change ${table}`, `tables/${table}`, { action: 'update', values, where })
    await note(`delete ${table}`, `tables/${table}`, { action: 'delete', where })
    // A plain insert into `rooms` is allowed, and was tried with real values above.
    if (table !== 'rooms')
      await note(`add ${table}`, `tables/${table}`, { action: 'insert', values: [values] })
  }
  for (const [procedure, { arguments: named }] of procedures) {
    const values = Object.fromEntries([...named.keys()].map((name) => [name, null]))
    if (!addsGifts.includes(procedure)) await note(procedure, `procedures/${procedure}`, values)
  }
  // The list is compared after sorting, so new entries belong in alphabetical place: here the
  // procedures, then the tables as `read …`.
  expect(open.sort()).toEqual([
    'ensure_default_household',
    'get_household_gift_claims',
    'get_planning_change_version',
    'list_my_households',
    'list_upcoming_occasion_item_ids',
    'open_planning',
    ...['birthday_party_expenses', 'birthday_plans', 'birthday_settings', 'christmas_settings'].map(read),
    ...['households', 'items', 'quick_notes', 'rooms'].map(read),
    ...['tradition_occurrences', 'traditions', 'upcoming_occasions'].map(read),
  ])
})

/**
 * These constants can stand below the test that uses them, because its callback runs only after
 * the whole module has been evaluated.
 */
const addsGifts = ['create_item_with_recipients_atomic', 'create_upcoming_occasion_item_atomic']
const read = (table: string) => `read ${table}`

test('an application changes nothing about how its user signs in', async () => {
  const { access_token } = await (await connect()).redeem()
  const request = new Request(`${origin}${backendPath}/auth/update`, {
    method: 'POST',
    headers: { authorization: `Bearer ${access_token}` },
    body: JSON.stringify({ metadata: {} }),
  })
  // `keysOf` wants two halves parted by a dot. An application's token has no dot, so `findCaller`
  // finds nobody by it.
  expect((await answer(request, service)).status).toBe(401)
})
