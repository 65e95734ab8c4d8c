import { useNavigate } from '@tanstack/react-router'
import { useEffect, useEffectEvent } from 'react'
import { listenNotificationTaps } from '~/app/core/native/notification-taps'
import { checkOwnerAccess } from '../owner-access.functions'
import { syncRemindersForAccount, useRemindersEnabled } from './device-reminders'
import { useRemindable } from './use-remindable'

const REMINDER_RESYNC_DELAY_MS = 350

/** What the phone's reminders take while somebody is signed in: a tap opens its page, and changes reach them. */
export function ReminderDeviceSync({ userId }: { userId: string }) {
  useTappedNotifications()
  return useRemindersEnabled(userId) && <InStep userId={userId} />
}

/** Reads the gifts of every year: only for those who are reminded of them. */
function InStep({ userId }: { userId: string }) {
  const { remindable, isWhole } = useRemindable()
  useEffect(() => {
    if (!isWhole) return
    // The next change tries again.
    const sync = () => void syncRemindersForAccount(userId, remindable).catch(() => {})
    const soon = setTimeout(sync, REMINDER_RESYNC_DELAY_MS)
    return () => clearTimeout(soon)
  }, [userId, remindable, isWhole])
  return null
}

function useTappedNotifications() {
  const navigate = useNavigate()
  const open = useEffectEvent(async (path: string) => {
    if (path === '/returns' || path === '/birthdays') return navigate({ to: path })
    if (path === '/search?view=reminders') return navigate({ to: '/search', search: { view: 'reminders' } })
    if (path === '/my-events') return navigate({ to: path, search: { title: '', url: '' } })
    // Alerts of the owner, which may come while somebody else uses the phone.
    if (path !== '/notification-settings') return
    const access = await checkOwnerAccess().catch(() => null)
    if (access?.owner) await navigate({ to: path })
  })
  useEffect(() => listenNotificationTaps((path) => open(path)), [])
}
