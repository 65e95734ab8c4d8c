import { lazy, Suspense } from 'react'
import { isAndroidNative } from '~/app/core/native/app-shell'

const ReminderDeviceSync = lazy(async () => ({
  default: (await import('./reminder-device-sync')).ReminderDeviceSync,
}))

/** Only the Android app has reminders, so only it loads what keeps them in step. */
export const AndroidReminderSyncMount = ({ userId }: { userId: string }) => (
  <Suspense>{isAndroidNative() && <ReminderDeviceSync userId={userId} />}</Suspense>
)
