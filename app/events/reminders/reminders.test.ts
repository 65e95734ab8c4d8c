/*
 * Checks the reminders in two layers. The first tests pass a fixed time to the pure builder and
 * compare dates and opening words. The later ones run the scheduling code against a pretend phone,
 * a map of waiting notifications that the plugin's methods fill and empty, with device storage
 * faked as well. Everything is rebuilt before each test, so no switch or reminder carries over.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { DeviceNotification, LocalNotifications } from '~/app/core/native/local-notifications'
import { event } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import {
  areEventRemindersEnabled,
  clearMyEventReminders,
  readDeviceReminderState,
  resetRemindersOnAccountChange,
  scheduleMyEventReminders,
} from './device-reminders'
import { buildMyEventReminders, computeMyEventReminderId } from './my-event-reminders'

/**
 * 8 in the morning in London, one hour before reminders fall due, so a ticket release on this same
 * day still counts as ahead.
 */
const now = new Date('2026-06-10T07:00:00Z')
const payday = {
  payMonth: '2026-06-01',
  expectedRevolutDate: '2026-06-25',
  expectedRevolutAt: '2026-06-25T16:00:00.000Z',
}

// Expected times are month, day and UTC hour: 9 in London shows as 08 in June and as 09 in
// December. The event three days off has no approach reminder, because seven days before it has
// already passed.
test.each([
  [
    'an event to book',
    { date: '2026-06-20', bookingDeadline: '2026-06-15', ticketsReleaseDate: '2026-06-10' },
    ['06-10T08 Tickets may', '06-13T08 An event', '06-15T08 Check an', '06-25T16 Payday'],
  ],
  [
    'a booked yearly event',
    { date: '2026-12-20', bookingDeadline: '2026-06-15', bookingStatus: 'booked', repeatsEveryYear: true },
    ['06-25T16 Payday', '12-13T09 An event', '01-02T09 Review next'],
  ],
  [
    'a yearly event of early January, in time to book its next',
    { date: '2026-01-03', bookingStatus: 'booked', repeatsEveryYear: true },
    ['06-25T16 Payday', '10-04T08 Review next'],
  ],
  ['an event in three days', { date: '2026-06-13' }, ['06-25T16 Payday']],
  ['an event in two years', { date: '2028-06-13', occurrenceYear: 2028 }, ['06-25T16 Payday']],
  ['a skipped event', { date: '2026-07-20', eventStatus: 'skipped' }, ['06-25T16 Payday']],
] as const)('the phone reminds of %s', (_what, about, expected) => {
  const reminders = buildMyEventReminders([event(about)], payday, now)
  // Characters 5 to 12 of the ISO time give month, day and hour, as in 06-25T16. Two words of the
  // body tell the kinds apart, and the table's Payday is widened to match.
  expect(
    reminders.map(
      ({ at, body }) => `${at.toISOString().slice(5, 13)} ${body.split(' ').slice(0, 2).join(' ')}`,
    ),
  ).toEqual(expected.map((each) => each.replace('Payday', 'Payday booking')))
})

test('the 55 next reminders wait on the phone, under ids of their own', () => {
  // With the payday there are 71 candidates, all within the year, so the limit is what cuts them.
  const events = Array.from({ length: 70 }, (_, index) => event({ id: `event ${index}`, date: '2026-07-20' }))
  expect(buildMyEventReminders(events, payday, now)).toHaveLength(55)
  // Pins the hash and the range: abc hashes to 440,920,331, which leaves 190,920,331 after the
  // modulo, added to 600,000,000.
  expect(computeMyEventReminderId('abc')).toBe(790_920_331)
})

/** What the phone holds. A planning reminder waits there too. */
let waiting: Map<number, DeviceNotification | null>
let phone: LocalNotifications
/**
 * Lies above the event range, so a test that finds it gone has caught a cancel that reached too
 * far.
 */
const planningReminder = 900_000_000
const ours = () => [...waiting.keys()].filter((id) => id !== planningReminder)

beforeEach(() => {
  waiting = new Map([[planningReminder, null]])
  phone = {
    checkPermission: async () => ({ display: 'granted' }),
    requestPermission: async () => ({ display: 'granted' }),
    // Setting by id replaces a waiting notification that has the same one.
    schedule: async ({ notifications }) => {
      for (const notification of notifications) waiting.set(notification.id, notification)
    },
    listPending: async () => ({ notifications: [...waiting.keys()].map((id) => ({ id })) }),
    cancel: async ({ notifications }) => {
      for (const { id } of notifications) waiting.delete(id)
    },
  }
  // Both the storage and the app shell are globals here, so they are stubbed before any test calls
  // the code.
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('localStorage', fakeStorage())
  vi.stubGlobal('ToveraAppShell', {
    platform: 'android',
    native: true,
    plugins: { LocalNotifications: phone },
  })
  // Scheduling takes the time from the clock rather than from an argument, so the clock has to
  // stand at the same moment.
  vi.useFakeTimers({ now })
  // Vitest runs a function returned from beforeEach as the cleanup after each test.
  return () => {
    vi.unstubAllGlobals()
    vi.useRealTimers()
  }
})

/**
 * Gives two reminders, the payday and the approach on 13 July. The panto adds a third on 13
 * December.
 */
const concert = [event({ id: 'concert', date: '2026-07-20' })]
const panto = [event({ id: 'panto', date: '2026-12-20' }), ...concert]

test('reminders follow the events once they are switched on, and end with the switch', async () => {
  // Nothing is switched on yet and permission is not to be asked for, so the call places nothing.
  expect(await scheduleMyEventReminders('anna', concert, payday)).toBe(0)
  expect(await scheduleMyEventReminders('anna', concert, payday, true)).toBe(2)
  // The map keeps insertion order and reminders are placed soonest first, so this is the payday.
  expect(waiting.get(ours()[0] ?? 0)).toMatchObject({
    title: 'My Events reminder',
    extra: { path: '/my-events' },
  })
  // Two at once, as when a page loads twice: neither leaves anything behind.
  await Promise.all([
    scheduleMyEventReminders('anna', panto, payday),
    scheduleMyEventReminders('anna', [], payday),
  ])
  // The second call has no events, so the payday alone is left when its turn follows the first.
  expect(ours()).toEqual([computeMyEventReminderId('payday:2026-06-01')])
  expect(readDeviceReminderState()).toEqual({ owner: 'anna', ids: ours() })
  expect(areEventRemindersEnabled('anna')).toBe(true)

  await clearMyEventReminders('anna')
  expect([ours(), areEventRemindersEnabled('anna'), readDeviceReminderState()]).toEqual([[], false, null])
  expect([...waiting.keys()]).toEqual([planningReminder])
})

test("nobody is reminded of another account's events", async () => {
  await scheduleMyEventReminders('anna', concert, payday, true)
  // The record already names anna, so her two reminders stay.
  await resetRemindersOnAccountChange('anna')
  expect(ours()).toHaveLength(2)
  // Taking over for ben removes anna's reminders and her switch; with no events he has the payday
  // alone.
  await scheduleMyEventReminders('ben', [], payday, true)
  expect([ours().length, areEventRemindersEnabled('anna'), areEventRemindersEnabled('ben')]).toEqual([
    1,
    false,
    true,
  ])
  // Signing out matches no recorded owner, so ben's reminder goes too.
  await resetRemindersOnAccountChange(null)
  expect(ours()).toEqual([])
})

// The last column counts what still waits. The first two faults strike before anything is
// cancelled, so both old reminders remain; the third strikes after, and the cleanup empties the
// phone.
test.each([
  ['permission is refused', { requestPermission: async () => ({ display: 'denied' }) }, 'was not granted', 2],
  ['the phone tells nothing of what waits', { listPending: async () => Object() }, "couldn't check", 2],
  [
    'the phone fails half way',
    {
      // Places one reminder and then fails, which leaves the partial set that the cleanup must
      // find by listing.
      schedule: async ({ notifications: [first] }: { notifications: DeviceNotification[] }) => {
        if (first) waiting.set(first.id, first)
        throw new Error('no room')
      },
    },
    "Couldn't schedule",
    0,
  ],
])('when %s, no half set of reminders is left', async (_what, fault, why, left) => {
  await scheduleMyEventReminders('anna', concert, payday, true)
  // Changes the same object the stubbed shell holds, so the next call meets the fault.
  Object.assign(phone, fault)
  await expect(scheduleMyEventReminders('anna', panto, payday, true)).rejects.toThrow(why)
  expect(ours()).toHaveLength(left)
})

test('an older app forgets the reminders it was known to hold', async () => {
  // Now the recorded ids are the one way to find the old reminders; if they were not kept, two
  // would be left.
  phone.listPending = undefined
  await scheduleMyEventReminders('anna', concert, payday, true)
  await scheduleMyEventReminders('anna', [], payday)
  expect(ours()).toHaveLength(1)
})

test('a browser has no reminders, and an app without notifications says so', async () => {
  vi.stubGlobal('ToveraAppShell', { platform: 'android', native: true, plugins: {} })
  // On Android a missing plugin is an error. In a browser the same call ends quietly, while
  // scheduling is refused in both.
  await expect(clearMyEventReminders('anna')).rejects.toThrow('reminders were not changed')
  vi.stubGlobal('ToveraAppShell', undefined)
  await clearMyEventReminders('anna')
  await expect(scheduleMyEventReminders('anna', [], payday, true)).rejects.toThrow('are unavailable.')
})
