import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'
import {
  cancelNotifications,
  getLocalNotificationsPlugin,
  inDeviceTurn,
  type LocalNotifications,
  mayNotify,
} from '~/app/core/native/local-notifications'
import type { Item } from '~/app/planning/records'
import type { BirthdayReminderInput } from './birthday-reminders'
import {
  normaliseReminderAccountId,
  normaliseReminderPolicy,
  type ReminderPolicy,
  readReminderPolicy,
  writeReminderPolicy,
} from './reminder-policy'
import { buildReminderSchedule, type ScheduledReminder } from './reminder-schedule'
import { noteWaiting, notShownYet } from './shown-reminders'

/** Whose planning reminders this phone holds. */
const ACTIVE_ACCOUNT_KEY = 'tovera:planning-reminder-active-account:v1'
/** Followed by an account: it wants reminders on this phone. */
const ACCOUNT_ENABLED_KEY_PREFIX = 'tovera:planning-reminders-enabled:account:v1:'
/** Told whenever an account's switch may have changed. */
const SWITCH_EVENT = 'tovera:planning-reminders-switch'
/** The phone may show reminders to the active account. */
const DEVICE_ENABLED_KEY = 'tovera:planning-reminders-enabled:v1'
const NOTIFICATION_IDS_KEY = 'tovera:planning-notification-ids:v1'

/** What a household has that the phone can remind of. */
export interface Remindable {
  items: readonly Item[]
  birthdays: readonly BirthdayReminderInput[]
  activeChristmasYear?: number
}

interface ReminderSyncResult {
  scheduled: number
  cancelled: number
  /** Whether the phone holds the reminders now. */
  permissionGranted: boolean
}

const nothingDone: ReminderSyncResult = { scheduled: 0, cancelled: 0, permissionGranted: false }

/** Somebody signs out, which ends on another page. What theirs still tells until then must bring no reminder back. */
let isLeaving = false

/** Takes the reminders of any other account off this phone. */
export const switchReminderAccount = (accountId: unknown) =>
  inDeviceTurn(async () => {
    const account = normaliseReminderAccountId(accountId)
    if (account && !isLeaving) await switchTo(account)
  })

/** Takes all reminders off this phone, once nobody is signed in. An account finds its choices again when it comes back. */
export const releaseAnyReminderAccount = () => inDeviceTurn(release)

/** The same for somebody who is about to sign out. */
export function releaseOnSignOut() {
  isLeaving = true
  return releaseAnyReminderAccount()
}

async function release() {
  await cancelPlanningNotifications()
  deviceStorage.remove(ACTIVE_ACCOUNT_KEY)
}

export function isReminderEnabledForAccount(accountId: unknown) {
  const account = normaliseReminderAccountId(accountId)
  return account !== null && deviceStorage.read(ACCOUNT_ENABLED_KEY_PREFIX + account) === 'true'
}

/** The same as it is now: it also ends by itself, when the phone no longer allows reminders. */
export const useRemindersEnabled = (accountId: string) =>
  useDeviceSetting(() => isReminderEnabledForAccount(accountId), SWITCH_EVENT)

/** Nothing else asks people whether the phone may notify them. */
export const enableRemindersForAccount = (accountId: unknown, remindable: Remindable) =>
  inDeviceTurn(async () => {
    const account = normaliseReminderAccountId(accountId)
    if (!account) return nothingDone
    return keepReminding(account, remindable, { mayAsk: true })
  })

/** Answers how many reminders were waiting. */
export const disableRemindersForAccount = (accountId: unknown) =>
  inDeviceTurn(async () => {
    const account = normaliseReminderAccountId(accountId)
    if (!account) return 0
    await switchTo(account)
    setAccountSwitch(account, false)
    return cancelPlanningNotifications()
  })

/** Brings the phone up to date for an account that wants reminders. */
export const syncRemindersForAccount = (accountId: unknown, remindable: Remindable) =>
  inDeviceTurn(async () => {
    const account = normaliseReminderAccountId(accountId)
    if (!account || isLeaving || !isReminderEnabledForAccount(account)) return nothingDone
    return keepReminding(account, remindable)
  })

/** Choices that are made while reminders are off wait until they are turned on. */
export const updateReminderPolicy = (
  accountId: unknown,
  change: Partial<ReminderPolicy>,
  remindable: Remindable,
) =>
  inDeviceTurn(async () => {
    const account = normaliseReminderAccountId(accountId)
    const policy = normaliseReminderPolicy({ ...(account && readReminderPolicy(account)), ...change })
    const persisted = account !== null && writeReminderPolicy(account, policy)
    const isOn = persisted && isReminderEnabledForAccount(account)
    return { policy, persisted, ...(isOn ? await keepReminding(account, remindable) : nothingDone) }
  })

async function keepReminding(account: string, remindable: Remindable, { mayAsk = false } = {}) {
  await switchTo(account)
  const result = await syncPlanningNotifications(account, remindable, mayAsk)
  setAccountSwitch(account, result.permissionGranted)
  setSwitch(DEVICE_ENABLED_KEY, result.permissionGranted)
  // Off is off: what still waits would know of no later change.
  if (!result.permissionGranted) result.cancelled += await cancelPlanningNotifications()
  return result
}

async function switchTo(account: string) {
  if (account === activeAccount()) return
  await cancelPlanningNotifications()
  deviceStorage.write(ACTIVE_ACCOUNT_KEY, account)
}

const activeAccount = () => normaliseReminderAccountId(deviceStorage.read(ACTIVE_ACCOUNT_KEY))

async function syncPlanningNotifications(
  account: string,
  { items, birthdays, activeChristmasYear }: Remindable,
  mayAsk: boolean,
): Promise<ReminderSyncResult> {
  const plugin = getLocalNotificationsPlugin()
  if (!plugin || !(await mayNotify(plugin, mayAsk).catch(() => false))) return { ...nothingDone }

  const now = new Date()
  const policy = readReminderPolicy(account)
  const schedule = buildReminderSchedule(items, now, birthdays, policy, activeChristmasYear)
  const reminders = notShownYet(account, schedule, now)
  const wanted = new Set(reminders.map(({ id }) => id))
  const stale = storedIds().filter((id) => !wanted.has(id))
  const cancelled = await cancel(plugin, stale)
  const known = cancelled === null ? [...wanted, ...stale] : [...wanted]
  // Known before it waits: a phone that stops in between holds nothing that can't be cancelled.
  const isPlaced = storeIds(known) && (reminders.length === 0 || (await place(plugin, reminders)))
  if (!isPlaced) return { ...nothingDone, cancelled: cancelled ?? 0 }
  noteWaiting(account, reminders, now)
  return { scheduled: reminders.length, cancelled: cancelled ?? 0, permissionGranted: true }
}

/** Answers how many were waiting. */
async function cancelPlanningNotifications() {
  deviceStorage.remove(DEVICE_ENABLED_KEY)
  const plugin = getLocalNotificationsPlugin()
  const cancelled = plugin ? await cancel(plugin, storedIds()) : 0
  if (cancelled === null) return 0
  storeIds([])
  const account = activeAccount()
  if (account) noteWaiting(account, [], new Date())
  return cancelled
}

/** Null where the phone failed: these have to stay known, so that the next time gets them. */
const cancel = (plugin: LocalNotifications, ids: number[]) =>
  cancelNotifications(plugin, ids).then(
    () => (plugin.cancel ? ids.length : 0),
    () => null,
  )

/** Answers whether the phone took them. */
async function place(plugin: LocalNotifications, reminders: ScheduledReminder[]) {
  try {
    await plugin.createChannel?.(channel).catch(() => {})
    await plugin.schedule({
      notifications: reminders.map(({ id, title, body, at, path }) => ({
        ...{ id, title, body, at },
        channelId: channel.id,
        isExact: false,
        wakesPhone: false,
        extra: { path },
      })),
    })
    return true
  } catch {
    return false
  }
}

const channel = {
  id: 'planning_reminders',
  name: 'Gift planning reminders',
  description: 'Gift, Birthday and return reminders you enabled in Tovera',
  importance: 3,
  visibility: 0,
  vibration: true,
}

function storedIds() {
  const ids = deviceStorage.readJson(NOTIFICATION_IDS_KEY)
  return Array.isArray(ids) ? ids.filter((id): id is number => Number.isInteger(id) && id > 0) : []
}

const storeIds = (ids: number[]) => deviceStorage.write(NOTIFICATION_IDS_KEY, JSON.stringify(ids))

const setSwitch = (name: string, isOn: boolean) =>
  isOn ? deviceStorage.write(name, 'true') : deviceStorage.remove(name)

function setAccountSwitch(account: string, isOn: boolean) {
  setSwitch(ACCOUNT_ENABLED_KEY_PREFIX + account, isOn)
  window.dispatchEvent(new Event(SWITCH_EVENT))
}
