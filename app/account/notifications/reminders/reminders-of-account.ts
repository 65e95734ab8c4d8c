import { isAndroidNative } from '~/app/core/native/app-shell'

/** Leaves on the phone the planning reminders of this account alone. */
export async function keepPlanningRemindersOf(userId: string | null) {
  if (!isAndroidNative()) return
  const { releaseAnyReminderAccount, switchReminderAccount } = await import('./device-reminders')
  await (userId ? switchReminderAccount(userId) : releaseAnyReminderAccount())
}
