/*
 * Keeps the phone's pending event notifications in step with one account's events. Two things live
 * in device storage: a record of whose reminders were placed with their ids, and a switch for each
 * account that wants them. Each exported change runs inside inDeviceTurn, since it reads that
 * record, cancels, schedules and writes it again. Scheduling is a full replacement: old reminders
 * go first, whoever owned them, and then the new set is placed and recorded.
 */
import { refused } from '~/app/core/backend/refused'
import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { isAndroidNative } from '~/app/core/native/app-shell'
import {
  cancelNotifications,
  getLocalNotificationsPlugin,
  inDeviceTurn,
  type LocalNotifications,
  mayNotify,
} from '~/app/core/native/local-notifications'
import type { PaydaySchedule } from '../payday/payday'
import type { MyEventView } from '../records'
import { buildMyEventReminders, isMyEventReminderId, type MyEventReminder } from './my-event-reminders'

/** Whose reminders this phone holds, and which. */
const DEVICE_REMINDERS_KEY = 'tovera:my-events-device-reminders:v1'
/** Followed by an account: it wants reminders on this phone. */
const REMINDERS_ENABLED_KEY_PREFIX = 'tovera:my-events-reminders-enabled:v1:'

/**
 * Null when nothing usable is recorded.
 */
type DeviceReminders = ReturnType<typeof readDeviceReminderState>

/**
 * Has the phone remind of these events in place of those it knew, and returns how many reminders wait. Unless told to
 * ask, it does so only for somebody who switched reminders on here.
 */
export const scheduleMyEventReminders = (
  ownerId: string,
  events: MyEventView[],
  payday: PaydaySchedule,
  askPermission = false,
) =>
  inDeviceTurn(async () => {
    const plugin = getLocalNotificationsPlugin()
    if (!plugin) throw new Error('Android local notifications are unavailable.')
    // An account that has not switched reminders on stops here, before the phone is asked or
    // changed.
    if (!askPermission && !areEventRemindersEnabled(ownerId)) return 0
    // Permission comes before any cancelling, so a refusal leaves the earlier reminders waiting.
    if (!(await mayNotify(plugin, askPermission))) {
      throw refused('Android notification permission was not granted.')
    }
    // A record of another owner is cleared here together with that owner's switch. For the same
    // owner this does nothing, and the next step cancels the old set.
    await resetReminders(ownerId)
    await cancelNotifications(plugin, await collectPendingReminderIds(plugin, readDeviceReminderState()))
    // Written before placing, with no ids, so that a failure in between leaves a record that
    // claims no reminders.
    keep(DEVICE_REMINDERS_KEY, JSON.stringify({ owner: ownerId, ids: [] }))

    const reminders = buildMyEventReminders(events, payday)
    if (reminders.length > 0) await place(plugin, reminders)
    keep(DEVICE_REMINDERS_KEY, JSON.stringify({ owner: ownerId, ids: reminders.map(({ id }) => id) }))
    // The switch is kept last: an attempt that failed earlier does not turn reminders on.
    if (askPermission) keep(REMINDERS_ENABLED_KEY_PREFIX + ownerId, 'true')
    return reminders.length
  })

/** Switches reminders off on this phone. */
export const clearMyEventReminders = (ownerId?: string) => inDeviceTurn(() => clearReminders(ownerId))

/** Takes the reminders of whoever was signed in before off this phone. */
export const resetRemindersOnAccountChange = (ownerId: string | null) =>
  inDeviceTurn(() => resetReminders(ownerId))

export const areEventRemindersEnabled = (ownerId: string) =>
  isAndroidNative() && deviceStorage.read(REMINDERS_ENABLED_KEY_PREFIX + ownerId) === 'true'

/**
 * Object() turns a missing record into an empty object, so destructuring cannot throw. Ids outside
 * the range of event reminders are dropped, which keeps a damaged record from cancelling other
 * notifications.
 */
export function readDeviceReminderState() {
  const { owner, ids } = Object(deviceStorage.readJson(DEVICE_REMINDERS_KEY))
  if (typeof owner !== 'string' || !Array.isArray(ids)) return null
  return { owner, ids: ids.filter(isMyEventReminderId) }
}

/** All reminders of events that the phone may still hold, known here or not. */
async function collectPendingReminderIds(plugin: LocalNotifications, known: DeviceReminders) {
  const ids = known?.ids ?? []
  // Without listPending the recorded ids are all there is to go by.
  if (!plugin.listPending) return ids
  const { notifications } = Object(await plugin.listPending())
  // An unreadable answer stops the change; taking it for an empty list would leave old reminders
  // behind.
  if (!Array.isArray(notifications)) {
    throw new Error("We couldn't check your upcoming reminders. Please try again.")
  }
  const pending = notifications.map((notification) => Object(notification).id).filter(isMyEventReminderId)
  return [...new Set([...ids, ...pending])]
}

/**
 * Both callers already hold the device turn, so it takes none itself. With no record at all, even
 * for a null owner, it still cancels whatever event reminders the phone lists.
 */
async function resetReminders(ownerId: string | null) {
  if (!isAndroidNative()) return
  const known = readDeviceReminderState()
  if (known?.owner === ownerId) return
  if (known) return clearReminders()
  const plugin = getLocalNotificationsPlugin()
  if (plugin) await cancelNotifications(plugin, await collectPendingReminderIds(plugin, null))
}

async function clearReminders(ownerId?: string) {
  const plugin = getLocalNotificationsPlugin()
  if (!plugin) {
    // Outside the Android app there is nothing to clear; inside it, a missing plugin has to be
    // reported.
    if (!isAndroidNative()) return
    throw new Error('Android local notifications are unavailable; reminders were not changed.')
  }
  const known = readDeviceReminderState()
  await cancelNotifications(plugin, await collectPendingReminderIds(plugin, known))
  deviceStorage.remove(DEVICE_REMINDERS_KEY)
  // The recorded owner and the given one may differ, and both lose their switch.
  for (const owner of [known?.owner, ownerId]) {
    if (owner) deviceStorage.remove(REMINDERS_ENABLED_KEY_PREFIX + owner)
  }
}

async function place(plugin: LocalNotifications, reminders: MyEventReminder[]) {
  try {
    await plugin.createChannel?.({
      id: 'my_events',
      name: 'My Events reminders',
      description: 'Private reminders for event booking and paydays',
      importance: 3,
      visibility: 0,
    })
    await plugin.schedule({
      notifications: reminders.map(({ path, ...reminder }) => ({
        ...reminder,
        channelId: 'my_events',
        isExact: false,
        wakesPhone: false,
        extra: { path },
      })),
    })
  } catch (cause) {
    // Some of them may wait on the phone by now.
    await collectPendingReminderIds(plugin, null)
      .then((ids) => cancelNotifications(plugin, ids))
      .catch(() => {})
    throw new Error("Couldn't schedule Android event reminders. Review them on this device.", { cause })
  }
}

/**
 * A failed write becomes an error, so the caller does not report reminders that were not recorded.
 */
function keep(name: string, text: string) {
  if (!deviceStorage.write(name, text)) throw new Error("This phone couldn't keep your reminder settings.")
}
