/*
 * Lets somebody switch event reminders on or off, and reschedules them while they are on. Both the
 * button and the effect go through remind, which finds the next payday from the bank holidays and
 * hands it on with the events. The button may ask for permission; the effect may not. The status
 * line shows a failed toggle before any other message.
 */
import { useEffect, useState } from 'react'
import { isRefusal } from '~/app/core/backend/refused'
import { isAndroidNative } from '~/app/core/native/app-shell'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Button } from '~/app/ui/button'
import { fetchBankHolidays } from '../calendar/bank-holidays'
import { useOneChange } from '../changing/use-one-change'
import { findNextFuturePayday } from '../payday/payday'
import type { MyEventView } from '../records'
import { areEventRemindersEnabled, clearMyEventReminders, scheduleMyEventReminders } from './device-reminders'

interface MyEventRemindersControlProps {
  ownerId: string
  /** Undefined while they are read. */
  events: MyEventView[] | undefined
}

/**
 * The choice is made in a component without hooks, so the state and the effect of AndroidReminders
 * exist on Android alone.
 */
export function MyEventRemindersControl(props: MyEventRemindersControlProps) {
  if (isAndroidNative()) return <AndroidReminders {...props} />
  return (
    <p className="text-support text-muted-foreground">
      Closed-app reminders are not yet available for the web/PWA. Check To Book for upcoming deadlines.
    </p>
  )
}

/** Whether this phone reminds of events. While it does, it learns of every change to them. */
function AndroidReminders({ ownerId, events }: MyEventRemindersControlProps) {
  // Read from the device once, on mounting; later changes come from the toggle.
  const [isOn, setOn] = useState(() => areEventRemindersEnabled(ownerId))
  const [message, setMessage] = useState('')
  const change = useOneChange(describeFailure)

  // Switching on changes isOn, so this also runs right after a successful toggle and places the
  // same set again.
  useEffect(() => {
    if (!isOn || !events) return
    const run = new AbortController()
    // Success removes this effect's own failure text and leaves others, such as the count shown
    // after switching on. A run that newer events have aborted reports no failure.
    remind(ownerId, events, { signal: run.signal }).then(
      () => setMessage((message) => (message === notUpdated ? '' : message)),
      () => run.signal.aborted || setMessage(notUpdated),
    )
    return () => run.abort()
  }, [isOn, ownerId, events])

  const toggle = () => {
    // Until the events are read there is nothing to schedule from; the button is disabled then
    // too.
    if (!events) return
    setMessage('')
    change.run(
      async () => {
        if (isOn) {
          await clearMyEventReminders(ownerId)
          setMessage('Event reminders switched off on this device.')
        } else {
          // Asking is tied to this press, so the permission prompt does not appear by itself when
          // events change.
          const count = await remind(ownerId, events, { mayAsk: true })
          setMessage(`Android reminders enabled. ${count} reminder(s) scheduled.`)
        }
      },
      () => setOn(!isOn),
    )
  }
  return (
    <section aria-labelledby="event-reminders" className="event-reminders" data-on={isOn || undefined}>
      <h2 id="event-reminders">Android event reminders</h2>
      <p>
        Optional reminders for payday, ticket release, booking deadlines and approaching events. Generic
        wording keeps event details off your lock screen.
      </p>
      <Button variant="outline" disabled={change.isBusy || !events} onClick={toggle}>
        {isOn ? 'Turn off event reminders' : 'Enable Android reminders'}
      </Button>
      <p role="status">{change.failure ?? message}</p>
    </section>
  )
}

/** Whoever said no to the phone is asked again only once its settings allow that. */
const describeFailure = (error: unknown) =>
  isRefusal(error)
    ? `${error.message} You can try again here after changing your device permission settings.`
    : describeRecoveryAction(error, "Couldn't update reminders. Please try again.")

/**
 * The effect compares the shown message with this text to know whether it may clear it.
 */
const notUpdated = 'Could not update Android reminders. Open My Events to review manually.'

async function remind(
  ownerId: string,
  events: MyEventView[],
  { signal, mayAsk }: { signal?: AbortSignal; mayAsk?: boolean },
) {
  const holidays = await fetchBankHolidays(signal)
  // An outdated run ends here, before it touches the phone. Once scheduling has begun the signal
  // no longer stops it.
  signal?.throwIfAborted()
  return scheduleMyEventReminders(ownerId, events, findNextFuturePayday(new Date(), holidays), mayAsk)
}
