import { isAndroidNative, shellPlugin } from './app-shell'
import type { Listenable } from './listen'

/**
 * What the Android app does with notifications that the phone shows by itself, also while the app is closed. Older
 * apps lack what is optional here.
 */
export interface LocalNotifications extends Listenable {
  checkPermission?: () => Promise<Permission>
  requestPermission: () => Promise<Permission>
  createChannel?: (channel: NotificationChannel) => Promise<unknown>
  /** All of them or none. One with an id that is waiting already takes its place. */
  schedule: (list: { notifications: DeviceNotification[] }) => Promise<unknown>
  listPending?: () => Promise<{ notifications: { id: number }[] }>
  cancel?: (list: { notifications: { id: number }[] }) => Promise<unknown>
}

interface Permission {
  /** `granted`, or a word for why not. */
  display: string
}

/** People can silence one channel and keep the others. */
export interface NotificationChannel {
  id: string
  name: string
  description: string
  /** From 0, unseen, to 5. */
  importance: number
  /** On the lock screen: -1 hidden, 0 without its text, 1 whole. */
  visibility: number
  vibration?: boolean
}

export interface DeviceNotification {
  id: number
  title: string
  body: string
  /** The phone's own where none is named. */
  channelId?: string
  at: Date
  /** To the minute, or when it suits the phone. */
  isExact: boolean
  wakesPhone: boolean
  extra: { path: string }
}

/** Null everywhere but in the Android app. */
export function getLocalNotificationsPlugin(): LocalNotifications | null {
  const plugin = isAndroidNative() && shellPlugin('LocalNotifications')
  return isLocalNotifications(plugin) ? plugin : null
}

const isLocalNotifications = (plugin: unknown): plugin is LocalNotifications =>
  typeof Object(plugin).schedule === 'function' && typeof Object(plugin).requestPermission === 'function'

/** Whether the phone may show notifications. Only when told to does it ask people. */
export async function mayNotify(plugin: LocalNotifications, ask: boolean) {
  const permission = await (ask ? plugin.requestPermission() : plugin.checkPermission?.())
  return permission?.display === 'granted'
}

export async function cancelNotifications(plugin: LocalNotifications, ids: number[]) {
  if (ids.length > 0) await plugin.cancel?.({ notifications: ids.map((id) => ({ id })) })
}

let lastInTurn: Promise<unknown> = Promise.resolve()

/**
 * Replaces notifications once whatever began before is done. Two at once would each read what the phone holds, and leave
 * behind what the other places.
 */
export function inDeviceTurn<T>(work: () => Promise<T>): Promise<T> {
  const turn = lastInTurn.then(work)
  lastInTurn = turn.catch(() => {})
  return turn
}
