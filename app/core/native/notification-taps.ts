import { listen } from './listen'
import { getLocalNotificationsPlugin } from './local-notifications'
import { createLiveAlertChannel, getPushNotificationsPlugin } from './push-notifications'

/** Tells which place in the app a tapped notification is about, until the answer is called. */
export function listenNotificationTaps(open: (path: string) => void) {
  const hear = (tap: unknown) => {
    const { data, extra } = Object(Object(tap).notification)
    const path = Object(data).path ?? Object(extra).path
    if (typeof path === 'string' && path.startsWith('/')) open(path)
  }
  const push = getPushNotificationsPlugin()
  if (push) void createLiveAlertChannel(push)
  const stops = [push, getLocalNotificationsPlugin()].map(
    (plugin) => plugin && listen(plugin, 'tapped', hear),
  )
  return () => {
    for (const stop of stops) stop?.()
  }
}
