/*
 * Shows the reminder controls inside the Android app and, anywhere else, a card that points there
 * with a button that stays disabled, so the panel is mounted only where isAndroidNative answers
 * true.
 */
import { Smartphone } from 'lucide-react'
import { isAndroidNative } from '~/app/core/native/app-shell'
import { Button } from '~/app/ui/button'
import { StateCard } from '~/app/ui/page/state-card'
import { DeviceReminderPanel } from './device-reminder-panel'

export function PhoneRemindersSection() {
  if (isAndroidNative()) return <DeviceReminderPanel />
  return (
    <StateCard icon={<Smartphone />} title="Phone reminders use the Android app">
      <p>To manage gift, birthday and return reminders, open Tovera on your Android phone.</p>
      <Button variant="outline" className="mt-3" disabled>
        Open the Android app to enable
      </Button>
      <p className="helper-line">Reminders are managed in the Android app.</p>
    </StateCard>
  )
}
