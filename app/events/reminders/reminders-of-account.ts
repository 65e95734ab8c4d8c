import { isAndroidNative } from '~/app/core/native/app-shell'

/** Leaves on the phone the reminders of this account alone. */
export async function keepRemindersOfAccount(userId: string | null) {
  if (!isAndroidNative()) return
  const { resetRemindersOnAccountChange } = await import('./device-reminders')
  await resetRemindersOnAccountChange(userId)
}
