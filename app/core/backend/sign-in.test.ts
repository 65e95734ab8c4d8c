/*
 * Runs the sign-in code in a faked browser against a mocked server, so a call goes through
 * `signIns` and `post` and ends in storage, the cookie and what subscribers hear. A test first
 * puts a sign-in into storage or a key into the cookie, then sets what `server` answers, and at
 * the end compares what was asked and what is kept. Storage, cookie and mock are new for each
 * test. The listeners and the check under way in `sign-in.ts` live on between tests, so a test
 * that subscribes also has to stop.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { ensureGuestSession } from '~/app/auth/guest-session'
import { deviceKey } from './device-key'
import { endedSignIn } from './ended-sign-in'
import { keptSignIn, keptSignInName } from './kept-sign-in'
import { signIns } from './sign-in'
import type { Session, User } from './user'

const anna: User = {
  id: 'anna',
  email: 'anna@example.test',
  is_anonymous: false,
  created_at: '2026-01-01T00:00:00+00:00',
  last_sign_in_at: '2026-01-01T00:00:00+00:00',
  user_metadata: {},
}
const guest: User = { ...anna, id: 'guest', email: null, is_anonymous: true }

const server = vi.fn<(path: string) => Response | Promise<Response>>()
let page: EventTarget

beforeEach(() => {
  const stored = new Map<string, string>()
  // Plain http without a port number gives the cookie name tovera-key-80, the one that `holdKey`
  // writes.
  const location = { protocol: 'http:', port: '', hostname: 'localhost', origin: 'http://localhost' }
  page = Object.assign(new EventTarget(), { location })
  vi.stubGlobal('window', page)
  vi.stubGlobal('location', location)
  // A plain property and no cookie jar: writing to it replaces the whole text.
  vi.stubGlobal('document', { cookie: '' })
  // Without `locks`, `inTurn` runs its work at once. The test about late answers puts a queue in
  // its place.
  vi.stubGlobal('navigator', {})
  vi.stubGlobal('localStorage', {
    getItem: (name: string) => stored.get(name) ?? null,
    setItem: (name: string, value: string) => void stored.set(name, value),
    removeItem: (name: string) => void stored.delete(name),
  })
  // Tests see short paths such as `/user`. A rejection from `server` becomes a rejected fetch,
  // which `post` turns into `noConnection()`.
  vi.stubGlobal('fetch', async (address: string) => server(address.replace('/backend/v1/auth', '')))
  server.mockReset()
})

/** Long ago, so that the server is asked before the sign-in counts. */
function keep(user: User, confirmedAt = 0) {
  // With `confirmedAt` 0 the age is far above 60 minutes, so `session` waits for the server. With
  // `Date.now()` it is below one minute, and `session` doesn't ask at all.
  localStorage.setItem(keptSignInName, JSON.stringify({ key: `${user.id}-key`, user, confirmedAt }))
}

/** What the server's cookie holds. */
const holdKey = (key: string) => vi.stubGlobal('document', { cookie: `theme=dark; tovera-key-80=${key}` })

const asked = () => server.mock.calls.map(([path]) => path)

// Each failure takes another way through `post`: fetch rejects, the status is 500, or the status
// is 200 but `response.json()` throws on HTML. In all three `ask` throws before `currentUser`
// reaches the branch that forgets, which needs an answer with `user: null`.
test.each<[string, () => Response | Promise<Response>]>([
  ['no network', () => Promise.reject(new TypeError('Failed to fetch'))],
  ['a failing server', () => Response.json({ message: 'Something went wrong' }, { status: 500 })],
  ["a hotel's own sign-in page", () => new Response('<h1>Welcome</h1>')],
])("%s takes nobody's sign-in away, and starts no guest in their place", async (_name, answer) => {
  keep(anna)
  server.mockImplementation(answer)
  expect(await ensureGuestSession()).toEqual({ user: anna, anonymousUnavailable: false, error: null })
  expect(keptSignIn()?.user).toEqual(anna)
  expect(asked()).toEqual(['/user'])
})

test('only when the server says that a sign-in has ended does a guest start', async () => {
  keep(anna)
  server.mockImplementation((path) =>
    Response.json(path === '/user' ? { user: null } : { key: 'new', user: guest }),
  )
  expect(await ensureGuestSession()).toMatchObject({ user: guest })
  expect(asked()).toEqual(['/user', '/guest'])
  expect(keptSignIn()).toMatchObject({ key: 'new', user: guest })
})

test('a browser that cleared its storage asks whose key its cookie is', async () => {
  holdKey('guest-key')
  // One rejection for each of the two `/user` requests that this call makes.
  server.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  server.mockRejectedValueOnce(new TypeError('Failed to fetch'))
  expect(await ensureGuestSession()).toMatchObject({ user: null })
  expect(asked()).toEqual(['/user', '/user'])

  // Answers are made per call because the body of a Response can be read only once, and both
  // `subscribe` and `ensureGuestSession` can ask here.
  server.mockImplementation(() => Response.json({ user: guest }))
  const heard: (Session | null)[] = []
  const stop = signIns.subscribe((session) => heard.push(session))
  expect(await ensureGuestSession()).toMatchObject({ user: guest })
  expect(keptSignIn()).toMatchObject({ key: 'guest-key', user: guest })
  // With a key but no copy in storage, `subscribe` queues no first telling, so nobody hears `null`
  // before the server has said whose key it is.
  expect(heard).toEqual([{ user: guest }])
  stop()
})

/**
 * The copy names its key under `of` but doesn't hold it, and there is no cookie. So `currentUser`
 * finds no key and goes to `forgetMemberWithoutKey` without asking the server.
 */
const withoutCookies = () =>
  localStorage.setItem(keptSignInName, JSON.stringify({ of: 'anna-key', user: anna }))

// The id comes from the copy in storage, so a browser that has only its key learns `isMember`
// without one. What the server says beside `user: null` outweighs the copy: a deleted member no
// longer counts as one, and a guest does once `isInAccount` is true.
test.each([
  ['its cookies', withoutCookies, { user: null }, { isMember: true, id: 'anna', email: anna.email }],
  ['its storage', () => holdKey('old'), { user: null, wasMember: true }, { isMember: true }],
  [
    'a deleted account',
    () => keep(anna),
    { user: null, wasMember: true, isDeleted: true },
    { isMember: false, isDeleted: true, id: 'anna' },
  ],
  ['a guest', () => keep(guest), { user: null }, { isMember: false, id: 'guest', email: null }],
  [
    'a guest whose list is in an account now',
    () => keep(guest),
    { user: null, isInAccount: true },
    { isMember: true, hasMoved: true, id: 'guest', email: null },
  ],
])('a browser that lost %s knows whether a member has to sign in again', async (_, lose, answer, ended) => {
  lose()
  server.mockReturnValue(Response.json(answer))
  expect(await signIns.session()).toBeNull()
  expect(endedSignIn.read()).toEqual(ended)
})

test('a key that was kept by the page moves into the cookie that the server sets', async () => {
  keep(anna)
  server.mockImplementation(() => {
    // The cookie has to be there before the answer is read, as it would be in a browser, so that
    // `keep` already finds it.
    holdKey('anna-key')
    return Response.json({ user: anna })
  })
  expect(await signIns.session()).toEqual({ user: anna })
  expect(JSON.parse(localStorage.getItem(keptSignInName) ?? '')).not.toHaveProperty('key')
  expect(keptSignIn()).toMatchObject({ key: 'anna-key', user: anna })

  // Somebody else's key: the page that brought it was closed before it could note whose it is.
  holdKey('another-key')
  expect(keptSignIn()).toBeNull()
})

test('a sign-in that was confirmed lately counts at once, and what changed meanwhile follows', async () => {
  // Ten minutes are more than one, so a check starts, but fewer than 60, so `session` doesn't wait
  // for it.
  keep(guest, Date.now() - 10 * 60_000)
  let answer = (_response: Response) => {}
  // One Response is enough: `confirm` lets `subscribe` and `session` share a single request.
  server.mockReturnValue(new Promise<Response>((resolve) => (answer = resolve)))
  const heard: (Session | null)[] = []
  const stop = signIns.subscribe((session) => heard.push(session))
  expect(await signIns.session()).toEqual({ user: guest })

  answer(Response.json({ user: anna }))
  await vi.waitFor(() => expect(heard).toEqual([{ user: guest }, { user: anna }]))
  expect(keptSignIn()).toMatchObject({ key: 'guest-key', user: anna })
  stop()
})

test('a guest who could not start leaves the reason, and the next try begins anew', async () => {
  // No key is held, so `/user` is skipped and this answer is the one to `/guest`.
  server.mockReturnValue(Response.json({ message: 'Too many requests.' }, { status: 429 }))
  expect(await ensureGuestSession()).toMatchObject({
    user: null,
    anonymousUnavailable: true,
    error: { message: 'Too many requests.', status: 429 },
  })
  server.mockReturnValue(Response.json({ key: 'new', user: guest }))
  expect(await ensureGuestSession()).toMatchObject({ user: guest })
})

test('a sign-in of another tab is used instead of a new guest', async () => {
  server.mockImplementation(() => {
    // Written straight to storage while the request is under way, with no listener told, as
    // another tab would do it.
    keep(anna, Date.now())
    return Response.json({ message: 'Something went wrong' }, { status: 500 })
  })
  expect(await ensureGuestSession()).toMatchObject({ user: anna, error: null })
})

test('nobody signs in while a late answer could still bring back the cookie of an earlier sign-in', async () => {
  let last = Promise.resolve()
  // Runs all work strictly in order and ignores the mode. That is enough here, since a shared lock
  // also keeps an exclusive one waiting.
  const request = (_name: string, _options: object, work: () => Promise<void>) => (last = last.then(work))
  vi.stubGlobal('navigator', { locks: { request } })
  keep(guest)
  let answer = (_response: Response) => {}
  server.mockReturnValueOnce(new Promise<Response>((resolve) => (answer = resolve)))
  server.mockReturnValueOnce(Response.json({ key: 'new', user: anna }))

  const checked = signIns.currentUser()
  const signedIn = signIns.withPassword({ email: 'anna@example.test', password: 'tinsel and holly' })
  // `/password` must not show up yet: the sign-in waits until the check has its answer.
  await vi.waitFor(() => expect(asked()).toEqual(['/user']))
  answer(Response.json({ user: guest }))
  expect(await checked).toEqual(guest)
  expect(await signedIn).toEqual({ user: anna })
  expect(keptSignIn()).toMatchObject({ key: 'new', user: anna })
})

test('signing out ends the sign-in on this device, whether or not the server hears of it', async () => {
  keep(anna, Date.now())
  const heard: (Session | null)[] = []
  const stop = signIns.subscribe((session) => heard.push(session))
  server.mockRejectedValue(new TypeError('Failed to fetch'))
  const device = deviceKey()
  await signIns.signOut()
  expect(keptSignIn()).toBeNull()
  expect(deviceKey()).not.toBe(device)
  // `signOut` forgets before its first `await`, and so before the telling that `subscribe` queued
  // as a microtask. Anna is therefore never heard, and the repeated `null` is left out.
  expect(heard).toEqual([null])
  expect(await signIns.session()).toBeNull()
  stop()
})

test('other tabs follow, and an older answer never undoes what they did', async () => {
  keep(anna)
  let answer = (_response: Response) => {}
  server.mockReturnValue(new Promise<Response>((resolve) => (answer = resolve)))
  const heard: (Session | null)[] = []
  const stop = signIns.subscribe((session) => heard.push(session))

  keep(guest, Date.now())
  // Browsers send this event only to the other tabs, so the test has to send it itself.
  page.dispatchEvent(Object.assign(new Event('storage'), { key: keptSignInName }))
  expect(heard).toEqual([{ user: guest }])
  // This answers a question asked with anna's key. `currentUser` finds guest-key in its place and
  // leaves the sign-in alone.
  answer(Response.json({ user: null }))
  await vi.waitFor(async () => expect(await signIns.session()).toEqual({ user: guest }))
  expect(heard).toEqual([{ user: guest }])
  stop()
})
