import { getLocalNotificationsPlugin, mayNotify } from '~/app/core/native/local-notifications'

/** Outside the range of all other reminders, so that none of them takes its place. */
const LIVE_ALERT_TRIAL_NOTICE_ID = 70_701

/** Has the phone ask at the end of the trial how to go on. Answers whether it will. */
export async function scheduleLiveAlertTrialEndNotice(end: Date) {
  const plugin = getLocalNotificationsPlugin()
  if (!plugin || !(end.getTime() > Date.now())) return false
  try {
    if (!(await mayNotify(plugin, true))) return false
    await plugin.schedule({
      notifications: [
        {
          id: LIVE_ALERT_TRIAL_NOTICE_ID,
          title: 'Keep live alerts?',
          body: 'Your 7-day live app alert trial has ended. Open Tovera to choose whether to keep it.',
          at: end,
          isExact: false,
          wakesPhone: false,
          extra: { path: '/notification-settings' },
        },
      ],
    })
    return true
  } catch {
    return false
  }
}
