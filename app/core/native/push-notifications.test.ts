import { beforeEach, expect, test, vi } from 'vitest'
import { listenNotificationTaps } from './notification-taps'
import { registerPushDevice } from './push-notifications'

/** Who listens to the phone, by event. */
const listeners = new Map<string, (what: unknown) => void>()
let phone: Record<string, unknown>

beforeEach(() => {
  phone = {
    requestPermission: async () => ({ receive: 'granted' }),
    register: async () => {},
    addListener: async (event: string, hear: (what: unknown) => void) => {
      listeners.set(event, hear)
      return { remove: () => listeners.delete(event) }
    },
  }
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('ToveraAppShell', {
    platform: 'android',
    native: true,
    plugins: { PushNotifications: phone },
  })
  vi.useFakeTimers()
  return () => {
    vi.unstubAllGlobals()
    vi.useRealTimers()
  }
})

const tells = (event: string, what?: object) => async () => listeners.get(event)?.(what)

test.each([
  ['registers', { register: tells('registered', { token: 'token' }) }, 'token'],
  ['registers without a token', { register: tells('registered', {}) }, null],
  ['fails to register', { register: tells('registrationFailed') }, null],
  ['fails at once', { register: () => Promise.reject(new Error('no services')) }, null],
  ['never answers', {}, null],
  ['may not notify', { requestPermission: async () => ({ receive: 'denied' }) }, null],
])('a phone that %s leaves nobody listening', async (_what, about, token) => {
  Object.assign(phone, about)
  const registered = registerPushDevice()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await registered).toBe(token)
  await vi.runAllTimersAsync()
  expect([...listeners.keys()]).toEqual([])
})

test('a tapped notification opens places in the app alone', async () => {
  const opened: string[] = []
  const stop = listenNotificationTaps((path) => opened.push(path))
  const tap = (notification: object) => listeners.get('tapped')?.({ notification })
  tap({ extra: { path: '/returns' } })
  tap({ data: { path: '/notification-settings' }, extra: { path: '/returns' } })
  tap({ extra: { path: 'https://elsewhere.example' } })
  tap({})
  stop()
  tap({ extra: { path: '/returns' } })
  expect(opened).toEqual(['/returns', '/notification-settings'])
})
