import { isAndroidNative } from '~/app/core/native/app-shell'

/** Leaves on the phone the planning reminders of this account alone. */
export async function keepPlanningRemindersOf(userId: string | null) {
  if (!isAndroidNative()) return
  const { releaseAnyReminderAccount, switchReminderAccount } = await import('./device-reminders')
  await (userId ? switchReminderAccount(userId) : releaseAnyReminderAccount())
}

/** Takes them off before somebody signs out, for good as far as this page goes. */
export async function releasePlanningReminders() {
  if (isAndroidNative()) await (await import('./device-reminders')).releaseOnSignOut()
}
