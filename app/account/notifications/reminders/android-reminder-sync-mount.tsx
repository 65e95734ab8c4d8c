import { isAndroidNative } from '~/app/core/native/app-shell'
import { shownLater } from '~/app/ui/shown-later'

const ReminderDeviceSync = shownLater(async () => (await import('./reminder-device-sync')).ReminderDeviceSync)

/** Only the Android app has reminders, so only it loads what keeps them in step. */
export const AndroidReminderSyncMount = ({ userId }: { userId: string }) =>
  isAndroidNative() && <ReminderDeviceSync userId={userId} />
