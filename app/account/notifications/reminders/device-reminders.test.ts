/*
 * Runs the reminder functions against a pretend Android phone, whose waiting notifications are
 * held in a map and shown when the clock passes them. Each test starts with a new phone, new
 * storage and a fixed time. The tests follow a year of two accounts taking turns, then signing
 * out, changed plans and choices, a phone that refuses, and accounts or places without reminders.
 * Throughout, an event reminder of another kind waits on the phone and has to be left alone.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { DeviceNotification, LocalNotifications } from '~/app/core/native/local-notifications'
import { gift } from '~/tests/examples'
import { fakeStorage } from '~/tests/fake-storage'
import {
  disableRemindersForAccount,
  enableRemindersForAccount,
  isReminderEnabledForAccount,
  type Remindable,
  releaseAnyReminderAccount,
  switchReminderAccount,
  syncRemindersForAccount,
  updateReminderPolicy,
} from './device-reminders'

/**
 * The ids have the form of UUIDs because an account named just "anna" is turned away, as the last
 * test shows.
 */
const [anna, ben] = ['aaaaaaaa-0000-4000-8000-000000000000', 'bbbbbbbb-0000-4000-8000-000000000000']
const plannedBy = (items: Remindable['items'], birthdays: Remindable['birthdays'] = []): Remindable => ({
  items,
  birthdays,
})

/** What the phone holds, and what it has shown. A reminder of an event waits there too. */
let waiting: Map<number, DeviceNotification | null>
let shown: string[]
let phone: LocalNotifications
/**
 * Stands for a reminder scheduled by other code, so cancelling must leave it in place.
 */
const eventReminder = 600_000_000
const ours = () => [...waiting.keys()].filter((id) => id !== eventReminder)

beforeEach(() => {
  waiting = new Map([[eventReminder, null]])
  shown = []
  phone = {
    checkPermission: async () => ({ display: 'granted' }),
    requestPermission: vi.fn(async () => ({ display: 'granted' })),
    // Scheduling under an id already waiting replaces that notification, so repeated syncs show as
    // one entry per id.
    schedule: async ({ notifications }) => {
      for (const notification of notifications) waiting.set(notification.id, notification)
    },
    cancel: async ({ notifications }) => {
      for (const { id } of notifications) waiting.delete(id)
    },
  }
  // A zone with summer time, so that one return reminder falls after the clocks have changed.
  vi.stubEnv('TZ', 'Europe/London')
  vi.stubGlobal('window', new EventTarget())
  vi.stubGlobal('localStorage', fakeStorage())
  vi.stubGlobal('ToveraAppShell', {
    platform: 'android',
    native: true,
    plugins: { LocalNotifications: phone },
  })
  // Only Date is faked; promises and timers run as usual, so the awaited calls still finish.
  vi.useFakeTimers({ now: new Date('2027-01-01T18:00:00'), toFake: ['Date'] })
  // Vitest runs the returned function after each test, so no stub or fake clock reaches the next
  // one.
  return () => {
    vi.unstubAllEnvs()
    vi.unstubAllGlobals()
    vi.useRealTimers()
  }
})

/** The phone lies there until then, and shows what is due. */
function wait(until: Date) {
  for (const [id, notification] of waiting) {
    // The event reminder has no contents and is passed over, as is anything due later.
    if (!notification || notification.at > until) continue
    // The Swedish locale writes dates as year-month-day, the form the expectations use.
    shown.push(`${notification.title} ${notification.at.toLocaleDateString('sv')}`)
    waiting.delete(id)
  }
  vi.setSystemTime(until)
}

test('two people take turns on a phone for a year, and each is reminded of their own, once', async () => {
  // With three days' lead, the return due on 8 February is announced on 5 February, and the one
  // due on 2 April on 30 March.
  const annas = [
    gift({ id: 'in her weeks', reminder_date: '2027-01-12' }),
    gift({ id: 'in his weeks', reminder_date: '2027-01-26' }),
    gift({ id: 'a return while he has it', return_by: '2027-02-08' }),
    gift({ id: 'a return over the clock change', return_by: '2027-04-02' }),
    gift({ id: 'sent in time', return_by: '2027-06-10' }),
  ]
  const bens = [gift({ id: 'his own', reminder_date: '2027-07-06', return_by: '2027-08-12' })]
  const birthday = { roomId: 'mum', birthdayYear: 2027, birthdayMonth: 12, birthdayDay: 8 }
  const plans = {
    [anna]: plannedBy(annas, [{ ...birthday, reminderLeadDays: 42, skipGift: false }]),
    [ben]: plannedBy(bens),
  }
  const reminded: Record<string, string[]> = { [anna]: [], [ben]: [] }
  for (const account of [anna, ben]) await enableRemindersForAccount(account, plans[account] ?? plannedBy([]))

  for (let day = 0; day < 365; day++) {
    // Turns last 14 days: days 0 to 13 are Anna's, 14 to 27 Ben's, and day 28 is Anna's again.
    const user = day % 28 < 14 ? anna : ben
    if (day % 14 === 0) await switchReminderAccount(user)
    // The array is changed in place, so the plans built from it above see the returned gift too.
    if (day === 150) annas[4] = gift({ ...annas[4], tags: ['return_stage:returned'] })
    // They look at their plans in the morning and in the evening, and don't always.
    if (day % 3) await syncRemindersForAccount(user, plans[user] ?? plannedBy([]))
    if (day % 5) await syncRemindersForAccount(user, plans[user] ?? plannedBy([]))
    // The waits end by turns at 8 and at 18 o'clock, so reminders come due both before and after
    // the day's syncs.
    wait(new Date(2027, 0, day + 2, day % 2 ? 8 : 18))
    // What was shown is credited to whoever has the phone at that time, so a reminder left behind
    // by the other account would land in the wrong list.
    reminded[user]?.push(...shown.splice(0))
  }
  // Anna's gift reminder for 26 January fell in Ben's turn and is not made up for. Her birthday
  // reminder is: 8 December less 42 days fell in Ben's turn, so it comes on day 308, when hers
  // begins again.
  expect(reminded).toEqual({
    [anna]: [
      'Gift reminder 2027-01-12',
      'Return deadline coming up 2027-02-05',
      'Return deadline coming up 2027-03-30',
      // Its own day, 27 October, was one of Ben's.
      'Birthday planning reminder 2027-11-05',
    ],
    [ben]: ['Gift reminder 2027-07-06', 'Return deadline coming up 2027-08-09'],
  })
  // Once for each account that enabled reminders; a year of switching and syncing asks for nothing
  // more.
  expect(phone.requestPermission).toHaveBeenCalledTimes(2)
})

const scarf = gift({ id: 'scarf', reminder_date: '2027-02-01' })
const teapot = gift({ id: 'teapot', reminder_date: '2027-03-01' })

test('signing out takes the reminders off the phone, whatever its pages still tell', async () => {
  await enableRemindersForAccount(anna, plannedBy([scarf]))
  // A fresh copy of the module acts as another page: its memory is new, but phone and storage are
  // the same.
  vi.resetModules()
  const page = await import('./device-reminders')
  // The first three calls are deliberately not awaited, so the sign-out overlaps with a sync.
  // After it, neither switching nor syncing on that page may put anything back.
  void page.syncRemindersForAccount(anna, plannedBy([scarf, teapot]))
  void page.releaseOnSignOut()
  void page.switchReminderAccount(anna)
  await page.syncRemindersForAccount(anna, plannedBy([scarf]))
  expect(ours()).toEqual([])

  // Back again, on a new page.
  await switchReminderAccount(anna)
  await syncRemindersForAccount(anna, plannedBy([scarf, teapot]))
  expect(ours()).toHaveLength(2)
  // Coming back to an account that had reminders on does not ask for permission again.
  expect(phone.requestPermission).toHaveBeenCalledTimes(1)
  await releaseAnyReminderAccount()
  expect(ours()).toEqual([])
})

test('the phone follows what is planned and chosen', async () => {
  // A choice can be saved before reminders are enabled, but then nothing is scheduled.
  expect(await updateReminderPolicy(anna, { returnLeadDays: 7 }, plannedBy([scarf]))).toMatchObject({
    persisted: true,
    scheduled: 0,
  })
  await enableRemindersForAccount(anna, plannedBy([scarf, gift({ id: 'boots', return_by: '2027-01-20' })]))
  // With 7 days' lead, boots due back on 20 January are announced on the 13th at nine. They come
  // right after the event reminder, although the scarf is listed first.
  expect([...waiting.values()][1]).toMatchObject({
    at: new Date('2027-01-13T09:00:00'),
    extra: { path: '/returns' },
  })
  // The scarf and the teapot make two scheduled, and the boots, no longer planned, the one
  // cancelled.
  expect(await syncRemindersForAccount(anna, plannedBy([scarf, teapot]))).toEqual({
    scheduled: 2,
    cancelled: 1,
    permissionGranted: true,
  })
  // Only the named choice changes: the 7 days set earlier are still there.
  expect(await updateReminderPolicy(anna, { giftReminders: false }, plannedBy([scarf]))).toMatchObject({
    policy: { giftReminders: false, returnLeadDays: 7 },
    cancelled: 2,
  })
  await updateReminderPolicy(anna, { giftReminders: true }, plannedBy([scarf]))
  expect(await disableRemindersForAccount(anna)).toBe(1)
  expect([...waiting.keys()]).toEqual([eventReminder])
})

test.each([
  ['permission was withdrawn', { checkPermission: async () => ({ display: 'denied' }) }],
  ['the phone takes no reminders', { schedule: () => Promise.reject(new Error('no room')) }],
])('when %s, reminders are off and none is left behind', async (_what, fault) => {
  // Enabled while the phone still works, so there is a reminder to clear when the fault begins.
  await enableRemindersForAccount(anna, plannedBy([scarf]))
  Object.assign(phone, fault)
  // A phone that rejects the schedule is reported like one without permission.
  expect(await syncRemindersForAccount(anna, plannedBy([scarf, teapot]))).toMatchObject({
    permissionGranted: false,
  })
  expect([ours(), isReminderEnabledForAccount(anna)]).toEqual([[], false])
})

test('what the phone fails to cancel is cancelled the next time', async () => {
  await enableRemindersForAccount(anna, plannedBy([scarf, teapot]))
  const { cancel } = phone
  phone.cancel = () => Promise.reject(new Error('busy'))
  await syncRemindersForAccount(anna, plannedBy([scarf]))
  await releaseAnyReminderAccount()
  // Both failed cancellations leave the scarf and the teapot waiting, even though the account has
  // been released.
  expect(ours()).toHaveLength(2)
  phone.cancel = cancel
  // Ben never enabled reminders, yet switching to him clears what is left, so the pending
  // cancellations outlive Anna's release.
  await switchReminderAccount(ben)
  expect(ours()).toEqual([])
})

test('nothing happens for nobody, nor in a browser', async () => {
  const nothing = { scheduled: 0, cancelled: 0, permissionGranted: false }
  expect(await enableRemindersForAccount('anna', plannedBy([scarf]))).toEqual(nothing)
  // Without the app shell the code sees an ordinary browser, where even a valid account gets
  // nothing.
  vi.stubGlobal('ToveraAppShell', undefined)
  expect(await enableRemindersForAccount(anna, plannedBy([scarf]))).toEqual(nothing)
  expect([ours(), isReminderEnabledForAccount(anna)]).toEqual([[], false])
})
