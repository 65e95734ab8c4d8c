import { isAndroidNative, shellPlugin } from './app-shell'
import { type Listenable, listen } from './listen'
import type { NotificationChannel } from './local-notifications'

/** What the Android app does with notifications that the server sends. */
interface PushNotifications extends Listenable {
  requestPermission: () => Promise<{ receive: string }>
  createChannel?: (channel: NotificationChannel) => Promise<unknown>
  /** Tells by an event, `registered` or `registrationFailed`, how it went. */
  register: () => Promise<unknown>
}

const PUSH_REGISTRATION_TIMEOUT_MS = 15_000

/** Null everywhere but in the Android app. */
export function getPushNotificationsPlugin(): PushNotifications | null {
  const plugin = isAndroidNative() && shellPlugin('PushNotifications')
  return isPushNotifications(plugin) ? plugin : null
}

const isPushNotifications = (plugin: unknown): plugin is PushNotifications =>
  typeof Object(plugin).register === 'function' && typeof Object(plugin).requestPermission === 'function'

/** Asks whether the server may notify this phone, and answers the token by which it can; null where it can't. */
export async function registerPushDevice() {
  const plugin = getPushNotificationsPlugin()
  if (!plugin) return null
  await createLiveAlertChannel(plugin)
  const { receive } = Object(await plugin.requestPermission())
  return receive === 'granted' ? tokenOf(plugin) : null
}

async function tokenOf(plugin: PushNotifications) {
  const stops: (() => void)[] = []
  const token = await new Promise<string | null>((answer) => {
    const timer = setTimeout(answer, PUSH_REGISTRATION_TIMEOUT_MS, null)
    stops.push(
      () => clearTimeout(timer),
      listen(plugin, 'registered', (registered) => {
        const { token } = Object(registered)
        answer(typeof token === 'string' && token ? token : null)
      }),
      listen(plugin, 'registrationFailed', () => answer(null)),
    )
    plugin.register().catch(() => answer(null))
  })
  for (const stop of stops) stop()
  return token
}

/** The phone needs it before the first notification comes. */
export const createLiveAlertChannel = async (plugin: PushNotifications) =>
  plugin
    .createChannel?.({
      id: 'live_alerts',
      name: 'Live app alerts',
      description: 'Anonymous alert when someone starts using Tovera',
      importance: 4,
      visibility: 1,
      vibration: true,
    })
    .catch(() => {})
