/*
 * Runs the tracking functions against stubbed browser globals and a mocked `insertRows`, then
 * checks the rows that were passed to it. Both storages are backed by plain objects, `device` and
 * `tab`, which the tests read directly to see what was kept. A test starts with both empty and so
 * without consent; one that expects events has to accept first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { guest } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import { BackendError } from '../../backend/backend-error'
import { insertRows } from '../../backend/data'
import { keptSignIn } from '../../backend/kept-sign-in'
import { trackActivationMilestone } from './activation'
import { setAnalyticsConsent } from './consent'
import { ensureAnalyticsJourney } from './journey'
import { hashShareToken, rememberShareReferral, trackSignupCompleted, trackSignupStarted } from './sign-ups'
import { trackEvent } from './track-event'

vi.mock('../../backend/data')
vi.mock('../../backend/kept-sign-in')

let device: Record<string, string>
let tab: Record<string, string>

beforeEach(() => {
  device = {}
  newTab()
  // The clock starts at a fixed time but also moves on with real time, in steps of 200 ms, so the
  // 350 ms pause before a second attempt ends without a test having to advance it.
  vi.useFakeTimers({ now: new Date('2026-11-01T10:00:00Z'), shouldAdvanceTime: true, advanceTimeDelta: 200 })
  vi.mocked(insertRows).mockReset().mockResolvedValue([])
  vi.mocked(keptSignIn).mockReturnValue({ key: 'key', user: guest() })
  vi.stubGlobal('localStorage', fakeStorage(device))
  // The capital in `Newsletter` lets a test see that the source is lowercased, and the path makes
  // `christmas` the default occasion.
  vi.stubGlobal('location', new URL('https://tovera.example/christmas?utm_source=Newsletter'))
  vi.stubGlobal('document', {
    referrer: '',
    documentElement: { clientWidth: 390, dataset: { path: '/christmas' } },
  })
  vi.stubGlobal('window', { innerWidth: 390, dispatchEvent: vi.fn(), matchMedia: () => ({ matches: false }) })
  vi.stubGlobal('navigator', {})
  vi.spyOn(console, 'warn').mockReturnValue()
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

/**
 * Replaces the tab's storage alone, so `device` keeps its consent and journey as it would for a
 * second tab.
 */
function newTab() {
  tab = {}
  vi.stubGlobal('sessionStorage', fakeStorage(tab))
}

/**
 * Lists attempts, not stored events: a row that was refused and sent again appears twice.
 */
const sent = () => vi.mocked(insertRows).mock.calls.map(([, row]) => row)
const sentNames = () => sent().map((row) => 'event_name' in row && row.event_name)

test('nothing is recorded or kept until the visitor agrees', async () => {
  expect(await trackEvent({ eventName: 'cta_clicked', onceKey: 'once' })).toBe(false)
  await trackSignupStarted('google')
  await trackSignupCompleted()
  await trackActivationMilestone('person', 'household')
  expect(await rememberShareReferral('token')).toBeNull()
  expect([sent(), device, tab]).toEqual([[], {}, {}])
})

test('an event says who did what, where they came from and on what device', async () => {
  setAnalyticsConsent('accepted')
  expect(await trackEvent({ eventName: 'cta_clicked', buttonText: 'x'.repeat(100) })).toBe(true)
  expect(sent()).toMatchObject([
    {
      event_name: 'cta_clicked',
      user_id: 'anna',
      platform: 'web',
      device: 'mobile',
      source: 'newsletter',
      page: '/christmas',
      button_text: 'x'.repeat(80),
      journey_id: device['tov.analytics.journey.v1'],
      session_id: tab['tov.analytics.session.v1'],
    },
  ])
})

test('a refusal leaves the choice alone on the device, also in the middle of an event', async () => {
  setAnalyticsConsent('accepted')
  // Refuses while the insert is running. The insert itself succeeds, yet `trackEvent` answers
  // false because `send` asks for consent again afterwards, and no flag for `once` is written.
  vi.mocked(insertRows).mockImplementation(async () => {
    setAnalyticsConsent('rejected')
    return []
  })
  expect(await trackEvent({ eventName: 'cta_clicked', onceKey: 'once' })).toBe(false)
  await trackSignupStarted('email')
  // The refusal clears whatever has the analytics prefix before it writes the choice, so the
  // choice is the one entry left.
  expect([device, tab]).toEqual([{ 'tov.analytics.choice.v1': 'rejected' }, {}])
})

test.each([
  ['a lost connection is tried again', new BackendError('lost', { code: '08006' }), 2],
  ['a failing network is tried again', new BackendError('failed'), 2],
  ['a refusal is final', new BackendError('refused', { code: '42501' }), 1],
])('%s', async (_name, failure, attempts) => {
  setAnalyticsConsent('accepted')
  // Fails the first call alone; a second one gets the answer set in `beforeEach` and succeeds.
  vi.mocked(insertRows).mockRejectedValueOnce(failure)
  expect(await trackEvent({ eventName: 'cta_clicked' })).toBe(attempts === 2)
  // Attempts share one `client_event_id`, made before the first of them; with a new id each time,
  // a repeat could be counted twice.
  expect(new Set(sent().map((row) => 'client_event_id' in row && row.client_event_id)).size).toBe(1)
  expect(sent()).toHaveLength(attempts)
})

test('an event that arrived without our knowing counts as stored', async () => {
  setAnalyticsConsent('accepted')
  // The second attempt meets a duplicate key, which is taken to mean that the first one was stored
  // although its answer got lost.
  vi.mocked(insertRows)
    .mockRejectedValueOnce(new BackendError('failed'))
    .mockRejectedValueOnce(new BackendError('there already', { code: '23505' }))
  expect(await trackEvent({ eventName: 'cta_clicked' })).toBe(true)
})

test('an event with a key is stored once in each tab', async () => {
  setAnalyticsConsent('accepted')
  const event = { eventName: 'share_viewed', onceKey: 'share' }
  // The first call marks the key as under way before it waits for anything, so the second one
  // finds it and gives up without sending.
  expect(await Promise.all([trackEvent(event), trackEvent(event)])).toEqual([true, false])
  expect(await trackEvent(event)).toBe(false)
  newTab()
  expect(await trackEvent(event)).toBe(true)
})

test('the first person and the first gift complete the activation, each noted once', async () => {
  setAnalyticsConsent('accepted')
  await trackActivationMilestone('person', 'household')
  // Consent alone doesn't begin a journey, and without one a milestone is neither sent nor
  // flagged.
  expect(sent()).toEqual([])
  ensureAnalyticsJourney()
  // Forty days after the start, or 3,456,000 seconds, which is more than the ceiling of 2,592,000
  // that the last assertion expects.
  vi.setSystemTime(new Date('2026-12-11T10:00:00Z'))
  for (const kind of ['person', 'person', 'gift', 'gift'] as const) {
    await trackActivationMilestone(kind, 'household')
  }
  expect(sentNames()).toEqual(['first_person_created', 'first_gift_added', 'activation_completed'])
  expect(sent().at(-1)).toMatchObject({ time_to_activation_seconds: 2_592_000, occasion: 'christmas' })
})

test('a sign-up is noted once in a journey, with the shared list that brought it', async () => {
  setAnalyticsConsent('accepted')
  const shareRef = await rememberShareReferral('token')
  await trackSignupStarted('microsoft')
  // This refusal isn't tried again, so the first pass sends `signup_completed` once and stops. The
  // second pass stores it and then the share event; the third finds both flags and sends nothing.
  vi.mocked(insertRows).mockRejectedValueOnce(new BackendError('refused', { code: '42501' }))
  for (const _time of [1, 2, 3]) await trackSignupCompleted()
  expect(sentNames()).toEqual([
    'signup_started',
    'signup_completed',
    'signup_completed',
    'share_signup_completed',
  ])
  expect(sent().at(-1)).toMatchObject({ method: 'microsoft', source: 'share', share_ref: shareRef })
  // The pending method goes only after both events are stored, which is why the share event could
  // still carry `microsoft`.
  expect(device['tov.analytics.pendingSignupMethod.v1']).toBeUndefined()
})

test('the reference to a shared list does not open it', async () => {
  // The reference is the first 16 of the 32 bytes of a SHA-256 digest, written as 32 hex digits.
  expect(await hashShareToken('token')).toBe('3c469e9d6c5875d37a43f353d4f88e61')
})
